using Velmora.Bench;

MindFigures.Print();
