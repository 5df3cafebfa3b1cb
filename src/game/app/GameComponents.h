#pragma once

// Makes the component classes of every feature known to templates.
void RegisterGameComponents();
