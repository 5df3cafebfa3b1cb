#pragma once

class Scope;

// For developers. The game itself does not call it: add it at the end of the app's registrations to have the panel.
void RegisterDebug(Scope& scope);
