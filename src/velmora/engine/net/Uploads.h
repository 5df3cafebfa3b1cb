#pragma once

namespace velmora {

// Sends what the workers are still preparing, such as the cloud copy of a save, although no frame follows.
void SendLastWork();

// Gives uploads up to ten seconds to arrive: the end of a program aborts its requests. So no window should be open any
// more. A program with a loop of its own calls it after AppLifecycle::RaiseQuit, and before it disposes the services
// that wait for the responses.
void FinishUploads();

} // namespace velmora
