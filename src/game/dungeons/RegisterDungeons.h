#pragma once

class Scope;

void RegisterDungeons(Scope& scope);
