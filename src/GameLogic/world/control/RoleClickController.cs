namespace GameLogic.Client;

public class RoleClickController : RoleController;
