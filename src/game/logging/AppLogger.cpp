/*
 * Distributes log calls to the registered sinks. Text messages pass through Send, which formats
 * them once and calls the chosen sink method on each sink in the order of registration. Exceptions
 * go to the sinks directly, without a caller or line.
 */
#include "game/logging/AppLogger.h"

#include "velmora/base/text/Format.h"

#include <algorithm>
#include <typeinfo>
#include <vector>

namespace critters {

namespace {

using TextOperation = void (BaseAppLogger::*)(const std::string& message);

std::vector<std::shared_ptr<BaseAppLogger>>& Loggers() {
	// Created on first use, so a sink can be added even while other static objects are being
	// initialized.
	static std::vector<std::shared_ptr<BaseAppLogger>> loggers;
	return loggers;
}

void Send(TextOperation operation, std::string_view message, const char* caller, int line) {
	// Without sinks, the formatting is skipped and the message is dropped.
	if (Loggers().empty()) return;
	const std::string text = AppLogger::FormatLog(message, caller, line);
	for (const auto& logger : Loggers()) (*logger.*operation)(text);
}

} // namespace

void AppLogger::Debug(std::string_view message, const char* caller, int line) {
	Send(&BaseAppLogger::Debug, message, caller, line);
}

void AppLogger::BreadCrumb(std::string_view message, const char* caller, int line) {
	Send(&BaseAppLogger::BreadCrumb, message, caller, line);
}

void AppLogger::Warn(std::string_view message, const char* caller, int line) {
	Send(&BaseAppLogger::Warn, message, caller, line);
}

void AppLogger::Error(std::string_view message, const char* caller, int line) {
	Send(&BaseAppLogger::Error, message, caller, line);
}

void AppLogger::Exception(const std::exception_ptr& exception, const OrderedMap<std::string, std::string>* data) {
	if (data) AggregateBreadcrumbs(*data);
	for (const auto& logger : Loggers()) logger->Exception(exception);
}

void AppLogger::AggregateBreadcrumbs(const OrderedMap<std::string, std::string>& data) {
	try {
		std::string text;
		// The entries a=1 and b=2 become "| a : 1 || b : 2 |".
		for (const auto& [key, value] : data) text += "| " + key + " : " + value + " |";
		BreadCrumb(text);
	} catch (const std::exception&) {
		// No data is passed here, so this call cannot lead back into AggregateBreadcrumbs.
		Exception(std::current_exception());
	}
}

void AppLogger::AddLogger(std::shared_ptr<BaseAppLogger> logger) {
	// The logger must not be null. The reference stays valid because the pointer is moved only
	// after the search.
	const BaseAppLogger& added = *logger;
	const bool isKnown = std::ranges::any_of(Loggers(), [&added](const std::shared_ptr<BaseAppLogger>& known) {
		const BaseAppLogger& present = *known;
		// On references to a polymorphic class, typeid compares the actual sink classes, not
		// BaseAppLogger.
		return typeid(present) == typeid(added);
	});
	if (!isKnown) Loggers().push_back(std::move(logger));
}

std::string AppLogger::FormatLog(std::string_view message, std::string_view caller, int line) {
	return Format("[{0}:{1}]{2}", caller, line, message);
}

} // namespace critters
