namespace Velmora.BasicLib.Interface;

/// <summary>A plain singleton; set up once, right after it was made.</summary>
public interface ISingler
{
    void OnInit();
}

/// <summary>A singleton that is a component; set up when it is made or found.</summary>
public interface ISinglerMono
{
    void OnInit();
}
