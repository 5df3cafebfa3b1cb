#pragma once

// Makes the components of the interface known to templates.
void RegisterInterfaceComponents();
