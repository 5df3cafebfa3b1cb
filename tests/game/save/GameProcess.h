#pragma once

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <functional>
#include <optional>
#include <system_error>
#include <type_traits>

// A process that begins as a copy of the test. It carries out one order at a time and stands still in between, so that
// several of them always repeat the same course. Its end is a SIGKILL, as for an app on a phone.
template<class Order, class Report>
class GameProcess {
	static_assert(std::is_trivially_copyable_v<Order> && std::is_trivially_copyable_v<Report>);

public:
	explicit GameProcess(const std::function<Report(const Order&)>& carryOut) {
		int ends[2];
		if (::socketpair(AF_UNIX, SOCK_SEQPACKET, 0, ends) != 0)
			throw std::system_error(errno, std::generic_category());
		process = ::fork();
		if (process == 0) {
			::close(ends[0]);
			std::signal(SIGXFSZ, SIG_DFL); // an earlier test may have ignored it
			Obey(carryOut, ends[1]);
		}
		::close(ends[1]);
		connection = ends[0];
	}
	~GameProcess() {
		::kill(process, SIGKILL);
		::waitpid(process, nullptr, 0);
		::close(connection);
	}
	GameProcess(const GameProcess&) = delete;
	GameProcess& operator=(const GameProcess&) = delete;

	// Nothing if the process has ended by itself.
	std::optional<Report> Do(const Order& order) {
		Report report;
		if (::send(connection, &order, sizeof order, MSG_NOSIGNAL) != sizeof order) return {};
		if (::read(connection, &report, sizeof report) != sizeof report) return {};
		return report;
	}

private:
	// An exception ends the process, and does not return to the test.
	[[noreturn]] static void Obey(const std::function<Report(const Order&)>& carryOut, int connection) noexcept {
		Order order;
		while (::read(connection, &order, sizeof order) == sizeof order) {
			const Report report = carryOut(order);
			if (::write(connection, &report, sizeof report) != sizeof report) break;
		}
		::_exit(0);
	}

	pid_t process;
	int connection;
};
