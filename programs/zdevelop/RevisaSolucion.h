#pragma once

class ZCMainWindowDevelop;
class ZCSitio;

/// Looks for errors in what has changed of a solution since it was last looked through, and in what inherits it. False
/// when somebody would rather see the errors than install them, or cancels.
bool RevisaSolucion(ZCMainWindowDevelop&, const ZCSitio*);
