namespace Velmora.Engine;

/// <summary>How far things are from the light, for shaders to ask whether something stands before them.</summary>
internal sealed unsafe class ShadowMap
{
    private readonly Gl _gl;
    private readonly uint _texture, _frame;

    private int _size;

    public ShadowMap(Gl gl)
    {
        _gl = gl;
        _texture = Gl.Make(gl.GenTextures);
        Bind(0);
        gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, Gl.Linear);
        gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, Gl.Linear);
        gl.TexParameteri(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
        gl.TexParameteri(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
        gl.TexParameteri(Gl.Texture2D, Gl.CompareMode, Gl.CompareToTexture);
        _frame = Gl.Make(gl.GenFramebuffers);
        gl.BindFramebuffer(Gl.Framebuffer, _frame);
        gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, _texture, 0);
        gl.DrawBuffer(Gl.None);
        gl.ReadBuffer(Gl.None);
    }

    /// <summary>Whatever is drawn from now on goes here.</summary>
    /// <param name="size">How many pixels each edge has from now on.</param>
    /// <returns>Whether it had another size, and now shows nothing of use.</returns>
    public bool Begin(int size)
    {
        bool isNew = _size != size;
        if (isNew)
        {
            _size = size;
            Bind(0);
            _gl.TexImage2D(Gl.Texture2D, 0, Gl.Depth16, size, size, 0, Gl.DepthComponent, Gl.UnsignedShort, null);
        }
        _gl.BindFramebuffer(Gl.Framebuffer, _frame);
        _gl.Viewport(0, 0, _size, _size);
        _gl.DepthMask(1);
        return isNew;
    }

    /// <summary>Takes over a part of another one of the same size.</summary>
    public void Copy(ShadowMap other, in PixelArea part)
    {
        _gl.BindFramebuffer(Gl.ReadFramebuffer, other._frame);
        _gl.BindFramebuffer(Gl.DrawFramebuffer, _frame);
        _gl.BlitFramebuffer(part.X, part.Y, part.XMax, part.YMax, part.X, part.Y, part.XMax, part.YMax, Gl.DepthBit, Gl.Nearest);
        _gl.BindFramebuffer(Gl.Framebuffer, _frame);
    }

    public void Bind(int unit)
    {
        _gl.ActiveTexture(Gl.Texture0 + (uint)unit);
        _gl.BindTexture(Gl.Texture2D, _texture);
    }
}
