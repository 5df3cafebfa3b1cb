#pragma once

// Registers the layout and widget components for use in templates.
void RegisterInterfaceComponents();
