/*
 * Turns a log call into a written line in two steps. Log runs on the caller's thread: it filters
 * by level, formats the message and collects fields, source location and exception text. Write
 * runs later through the dispatcher and adds prefix, time, session, app and player. Global fields
 * can be set and read from several threads, so they are touched only under their lock.
 */
#include "platform/core/logging/PlatformLogger.h"

#include "base/Guid.h"
#include "base/Text.h"
#include "engine/Log.h"
#include "platform/core/logging/LogMessage.h"
#include "platform/core/logging/PlatformLoggerDecorator.h"
#include "platform/core/threading/IPlatformThreading.h"
#include "platform/device/IPlatformIdentification.h"

namespace Velmora {

namespace {

// "Task<> Velmora::Store::Buy(std::string)" gives "Buy".
std::string PlainName(std::string_view function) {
	// Cutting at the first parenthesis comes first, since the search for the last separator would
	// otherwise end inside the parameters: "Buy(std::string)" would give "string)". Without a
	// parenthesis the whole text is searched.
	const std::size_t end = function.find('(');
	const std::string_view declared = function.substr(0, end);
	const std::size_t start = declared.find_last_of(" :*&");
	return std::string(start == std::string_view::npos ? declared : declared.substr(start + 1));
}

// Makes an empty text absent, so that it is written as null.
std::optional<std::string> Present(std::string text) {
	return text.empty() ? std::nullopt : std::optional(std::move(text));
}

} // namespace

PlatformLogger::PlatformLogger(std::weak_ptr<IPlatformIdentification> identification,
	std::weak_ptr<IPlatformThreading> threading, PlatformLoggerOptions options,
	std::shared_ptr<ILocalLogger> localLogger)
	: identification(std::move(identification)),
	  threading(std::move(threading)),
	  options(options),
	  localLogger(std::move(localLogger)) {
	// The handler holds a bare this, so its binding is kept in disposables, which Dispose ends.
	disposables.Add(::Log::escapes().Bind(this,
		[this](const ::Log::Escape& escape) { UnhandledExceptionLogger(escape.exception, escape.processIsEnding); }));
}

const std::string& PlatformLogger::SessionId() {
	// Made at the first call and then shared by all loggers of the process.
	static const std::string id = Guid::New().ToText();
	return id;
}

std::shared_ptr<IPlatformLogger> PlatformLogger::Extend() {
	// Held until the decorator is made, so that no other thread changes the fields while it
	// receives them.
	const std::lock_guard lock(globalFieldsLock);
	return Make<PlatformLoggerDecorator>(SharedFrom(this), globalFields);
}

// Changes this logger and returns it, not a new one; an earlier prefix is replaced.
std::shared_ptr<IPlatformLogger> PlatformLogger::WithPrefix(std::string prefix) {
	prefix_ = std::move(prefix);
	return SharedFrom(this);
}

std::shared_ptr<IPlatformLogger> PlatformLogger::WithField(std::string key, JsonValue value) {
	const std::lock_guard lock(globalFieldsLock);
	globalFields.insert_or_assign(std::move(key), std::move(value));
	return SharedFrom(this);
}

// Leaves locking to WithField, because one thread must not lock a std::mutex twice.
std::shared_ptr<IPlatformLogger> PlatformLogger::WithFields(const LogFields& fields) {
	for (const auto& [key, value] : fields) {
		WithField(key, value);
	}
	return SharedFrom(this);
}

// Takes the fields by value, so the caller's stay untouched while values are moved out. A global
// field wins over a line's own: "a" as 1 on the line and 2 globally gives 2.
JsonValue PlatformLogger::MetadataOf(LogFields fields) const {
	{
		const std::lock_guard lock(globalFieldsLock);
		for (const auto& [key, value] : globalFields) {
			fields.insert_or_assign(key, value);
		}
	}
	JsonValue metadata = JsonValue::Object();
	for (auto& [key, value] : fields) {
		metadata.Members().push_back({key, std::move(value)});
	}
	return metadata;
}

void PlatformLogger::Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message,
	Fields customFields, Objects objects) {
	// Greater levels count as less urgent; they end here, before any work on the text.
	if (level > options.logLevel) return;
	// The threading is held weakly: once it is gone, lines are dropped.
	const auto dispatcher = threading.lock();
	if (!dispatcher || !localLogger) return;

	LogMessage line;
	try {
		// Without objects the text is not read as a pattern, so it stays exactly as given.
		line.message = objects.size() == 0 ? std::string(message.text)
										   : FormatList(Culture::Invariant, message.text, objects);
	} catch (const std::exception& mismatch) {
		// The line is worth more than its numbers.
		line.message = std::string(message.text) + " (" + mismatch.what() + ")";
	}
	line.metadata = MetadataOf(customFields);
	line.level = ToUpper(NameOf(level));
	line.filename = Present(message.where.file_name());
	line.lineNumber = static_cast<std::int32_t>(message.where.line());
	line.functionName = Present(PlainName(message.where.function_name()));
	if (exception) {
		ExceptionText text = Describe(exception);
		line.errorMessage = std::move(text.message);
		line.stackTrace = std::move(text.stack);
	}
	// The captured self keeps the logger alive until the line is written. The lambda is mutable
	// because Write completes the line in place.
	dispatcher->Dispatch(
		[self = SharedFrom(this), level, line = std::move(line)]() mutable { self->Write(level, line); });
}

void PlatformLogger::Write(PlatformLogLevel level, LogMessage& line) {
	if (!prefix_.empty()) line.message = prefix_ + " " + line.message;
	// The time of writing, which can be later than that of the call.
	line.clientTimestamp = DateTime::UtcNow();
	line.sessionId = SessionId();
	// When the identification is gone, the line is still written, with empty app texts and a null
	// player.
	if (const auto who = identification.lock()) {
		line.projectId = who->projectId();
		line.bundleId = who->bundleId();
		line.projectVersion = who->gameVersion();
		if (const auto player = who->player()) line.playerId = Present(player->accountId());
	}
	localLogger->Log(level, line.ToText(options.enableHumanReadableOutput));
}

void PlatformLogger::UnhandledExceptionLogger(const std::exception_ptr& exception, bool processIsEnding) {
	constexpr const char* message = "Unhandled exception logged by the PlatformLogger's UnhandledExceptionEventHandler";
	if (processIsEnding) LogFatal(exception, message);
	LogError(exception, message);
}

} // namespace Velmora
