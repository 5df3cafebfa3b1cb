#pragma once

class Scope;

void RegisterSettings(Scope& scope);
