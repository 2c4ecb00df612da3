// The game's namespaces that all of it uses, for itself and for every project that links this file.
global using GameLogic.Client;
