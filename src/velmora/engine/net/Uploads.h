#pragma once

#include <chrono>

namespace velmora {

// How long a program that pauses or ends lets uploads arrive.
constexpr std::chrono::seconds UploadLimit{2};

// Sends what the workers are still preparing, such as the cloud copy of a save, although no frame follows.
void SendLastWork();

// Gives uploads a moment to arrive: the end of a program aborts its requests. A program with a loop of its own calls it
// after AppLifecycle::RaiseQuit, and before it disposes the services that wait for the responses.
void FinishUploads();

} // namespace velmora
