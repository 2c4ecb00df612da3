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

    /// <param name="size">How many pixels each edge has from now on.</param>
    public void Begin(int size)
    {
        if (_size != size)
        {
            _size = size;
            Bind(0);
            _gl.TexImage2D(Gl.Texture2D, 0, Gl.Depth24, size, size, 0, Gl.DepthComponent, Gl.UnsignedInt, null);
        }
        _gl.BindFramebuffer(Gl.Framebuffer, _frame);
        _gl.Viewport(0, 0, _size, _size);
        _gl.DepthMask(1);
        _gl.Clear(Gl.DepthBit);
    }

    public void Bind(int unit)
    {
        _gl.ActiveTexture(Gl.Texture0 + (uint)unit);
        _gl.BindTexture(Gl.Texture2D, _texture);
    }
}
