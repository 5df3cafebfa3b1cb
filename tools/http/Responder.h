#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <list>
#include <mutex>
#include <thread>

// A TCP or UDP server socket on the loopback, with the threads that serve it: one per TCP connection, or one for the
// whole UDP socket. The destructor shuts all sockets down and joins the threads.
class Responder {
public:
	enum class Kind : unsigned char { Tcp, Udp };

	// The function gets a socket whose reads return when the responder is destroyed. It must not close the socket. Port
	// 0 picks a free port.
	Responder(Kind kind, std::function<void(int socket)> serve, std::uint16_t port = 0);
	Responder(const Responder&) = delete;
	Responder& operator=(const Responder&) = delete;
	~Responder();

	std::uint16_t port() const { return port_; }
	// An interruptible sleep. False when the responder is being destroyed.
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
	std::thread ended; // the thread that finished last; the next one to finish joins it
	std::thread thread;
};
