#pragma once

#include <boost/asio/dispatch.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <future>
#include <thread>

namespace velmora {

// A thread that runs asynchronous socket operations. Data used only on this thread needs no locks.
class NetworkThread {
public:
	NetworkThread() : thread([this] { context.run(); }) {}
	~NetworkThread() {
		context.stop();
		thread.join();
	}

	// Runs the function on this thread and returns its result. The wait is short, since the thread never blocks on the
	// network.
	template<class Function>
	auto Call(Function function) {
		std::packaged_task<std::invoke_result_t<Function>()> task(std::move(function));
		auto result = task.get_future();
		boost::asio::dispatch(context, [task = std::move(task)]() mutable { task(); });
		return result.get();
	}

	boost::asio::io_context context;

private:
	boost::asio::executor_work_guard<boost::asio::io_context::executor_type> keepRunning{context.get_executor()};
	std::thread thread;
};

} // namespace velmora
