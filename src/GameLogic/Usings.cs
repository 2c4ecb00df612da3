// The game's namespaces that all of it uses, for itself and for every project that links this file.
global using GameLogic.Client;
global using GameLogic.Combat;
global using GameLogic.Data;
global using GameLogic.UI.Effects;
global using GameLogic.UI.Kit;
// Not GameLogic.Client.Language, which scripts use.
global using Language = Launch.Language;
// Otherwise the name would also mean System.Range.
global using Range = GameLogic.Combat.Range;
