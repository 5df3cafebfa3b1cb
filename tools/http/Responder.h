#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <list>
#include <mutex>
#include <thread>

// A socket on this machine with the thread that serves it. Each TCP connection gets a thread of its own; a UDP socket
// is served as a whole. Everything ends, and is joined, with this object.
class Responder {
public:
	enum class Kind : unsigned char { Tcp, Udp };

	// The function gets a socket whose reads end when the responder does. It does not close it. Port 0 takes any free
	// one.
	Responder(Kind kind, std::function<void(int socket)> serve, std::uint16_t port = 0);
	Responder(const Responder&) = delete;
	Responder& operator=(const Responder&) = delete;
	~Responder();

	std::uint16_t port() const { return port_; }
	// False when the responder ended meanwhile.
	bool Sleep(double seconds);

private:
	void Accept();
	void ServeConnection(int connection);

	std::function<void(int)> serve;
	int socket;
	std::uint16_t port_ = 0;
	std::mutex lock;
	std::condition_variable ending;
	bool isEnding = false;
	std::list<int> connections;
	std::list<std::thread> threads;
	std::thread ended; // the last to have served its connection; the next one joins it
	std::thread thread;
};
