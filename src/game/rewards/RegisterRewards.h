#pragma once

class Scope;

void RegisterRewards(Scope& scope);
