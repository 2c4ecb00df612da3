// The library's namespaces, for itself and for every project that links this file.
global using Velmora.BasicLib.Assets;
global using Velmora.BasicLib.Attribute;
global using Velmora.BasicLib.Defines;
global using Velmora.BasicLib.Delegate;
global using Velmora.BasicLib.Event;
global using Velmora.BasicLib.Fitler;
global using Velmora.BasicLib.Interface;
global using Velmora.BasicLib.Loader;
global using Velmora.BasicLib.Manager;
global using Velmora.BasicLib.Pool;
global using Velmora.BasicLib.Singleton;
global using Velmora.BasicLib.Sound;
global using Velmora.BasicLib.Store;
global using Velmora.BasicLib.Task;
global using Velmora.BasicLib.Thread;
global using Velmora.BasicLib.Timer;
global using Velmora.BasicLib.Utils;
global using Velmora.Engine;
global using Velmora.Lanuch.Manager;
// Else it could also be System.Threading's.
global using Timer = Velmora.BasicLib.Timer.Timer;
