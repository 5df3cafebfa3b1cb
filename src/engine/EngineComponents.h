#pragma once

// Makes every component class of the engine known to templates.
void RegisterEngineComponents();
