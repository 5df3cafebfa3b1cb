#pragma once

class Scope;

void RegisterQuests(Scope& scope);
