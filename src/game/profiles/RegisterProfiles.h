#pragma once

class Scope;

void RegisterProfiles(Scope& scope);
