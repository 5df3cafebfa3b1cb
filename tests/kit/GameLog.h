#pragma once

#include "game/logging/AppLogger.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/tasks/MainThread.h"

#include <string>
#include <vector>

// Records the game's log while it exists, for example as "warning: text", without function and line.
class GameLog {
public:
	GameLog() {
		AppLogger::AddLogger(std::make_shared<Sink>());
		current() = this;
	}
	~GameLog() { current() = nullptr; }
	GameLog(const GameLog&) = delete;
	GameLog& operator=(const GameLog&) = delete;

	std::vector<std::string> lines;

private:
	static GameLog*& current() {
		static GameLog* log = nullptr;
		return log;
	}

	class Sink : public BaseAppLogger {
		void Debug(const std::string& message) override { Add("debug: ", message); }
		void BreadCrumb(const std::string& message) override { Add("breadcrumb: ", message); }
		void Warn(const std::string& message) override { Add("warning: ", message); }
		void Error(const std::string& message) override { Add("error: ", message); }
		void Exception(const std::exception_ptr& exception) override {
			Add("exception: " + Describe(exception).message);
		}
		static void Add(const char* kind, const std::string& message) {
			Add(kind + message.substr(message.find(']') + 1));
		}
		// Messages of worker threads are added at the next update point.
		static void Add(std::string line) {
			if (!MainThread::isCurrent()) return MainThread::Post([line] { Add(line); });
			if (current()) {
				current()->lines.push_back(std::move(line));
			}
		}
	};
};
