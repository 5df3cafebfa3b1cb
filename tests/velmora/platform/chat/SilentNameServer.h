#pragma once

// While the object lives, a look-up of this host name gets no answer and fails only after ten seconds.
class SilentNameServer {
public:
	static constexpr const char* Host = "silent.test";

	SilentNameServer();
	~SilentNameServer();
	SilentNameServer(const SilentNameServer&) = delete;

	bool isAsked() const;
};
