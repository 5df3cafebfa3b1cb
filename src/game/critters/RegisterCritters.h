#pragma once

class Scope;

// Registers the services for critters and equipment.
void RegisterCritters(Scope& scope);
