#pragma once

class Scope;

void RegisterTutorials(Scope& scope);
