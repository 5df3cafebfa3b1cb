#pragma once

class Scope;

void RegisterEquipment(Scope& scope);
