namespace Velmora.Engine;

/// <summary>A picture on the graphics card that is drawn into instead of the window, and then shown or read by others.</summary>
internal sealed unsafe class Target
{
    private readonly Gl _gl;
    private readonly uint _texture, _color, _depth;

    /// <param name="gl">The card.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="samples">Samples a pixel for multisampling, 0 for none. A multisampled target can only be copied.</param>
    /// <param name="hasDepth">Whether bodies can be drawn into it.</param>
    public Target(Gl gl, int width, int height, int samples = 0, bool hasDepth = false)
    {
        _gl = gl;
        Area = new Area(Gl.Make(gl.GenFramebuffers), 0, 0, width, height);
        gl.BindFramebuffer(Gl.Framebuffer, Area.Frame);
        if (samples > 0)
        {
            _color = MakeBuffer(Gl.ColorAttachment, Gl.Rgba8, samples);
        }
        else
        {
            _texture = Gl.Make(gl.GenTextures);
            Bind(0);
            gl.TexImage2D(Gl.Texture2D, 0, Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.UnsignedByte, null);
            Filter(Gl.Linear);
            gl.TexParameteri(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
            gl.TexParameteri(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
            gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, _texture, 0);
        }
        if (hasDepth)
        {
            _depth = MakeBuffer(Gl.DepthAttachment, Gl.Depth24, samples);
        }
    }

    public Area Area { get; }

    /// <summary>Lets shaders read the picture from this texture unit.</summary>
    public void Bind(int unit)
    {
        _gl.ActiveTexture(Gl.Texture0 + (uint)unit);
        _gl.BindTexture(Gl.Texture2D, _texture);
    }

    /// <summary>How pixels are read that lie between those of the picture.</summary>
    public void Filter(int filter)
    {
        Bind(0);
        _gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, filter);
        _gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, filter);
    }

    /// <summary>The picture as the processor sees it.</summary>
    public Texture Read()
    {
        Texture result = new(Area.Width, Area.Height);
        _gl.BindFramebuffer(Gl.Framebuffer, Area.Frame);
        int row = Area.Width * 4;
        fixed (byte* pixels = result.Pixels)
        {
            // The card counts rows from below.
            for (int y = 0; y < Area.Height; y++)
            {
                _gl.ReadPixels(0, Area.Height - 1 - y, Area.Width, 1, Gl.Rgba, Gl.UnsignedByte, pixels + y * row);
            }
        }
        for (int alpha = 3; alpha < result.Pixels.Length; alpha += 4)
        {
            result.Pixels[alpha] = 255;
        }
        return result;
    }

    public void Free()
    {
        Gl.Free(_gl.DeleteFramebuffers, Area.Frame);
        Gl.Free(_gl.DeleteTextures, _texture);
        Gl.Free(_gl.DeleteRenderbuffers, _color);
        Gl.Free(_gl.DeleteRenderbuffers, _depth);
    }

    private uint MakeBuffer(uint attachment, int format, int samples)
    {
        uint buffer = Gl.Make(_gl.GenRenderbuffers);
        _gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
        _gl.RenderbufferStorageMultisample(Gl.Renderbuffer, samples, (uint)format, Area.Width, Area.Height);
        _gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
