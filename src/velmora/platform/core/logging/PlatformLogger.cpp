/*
 * Log filters a message, fills it in and gathers its fields on the calling thread, then dispatches
 * it through the threading service; Write adds prefix, time, session, app and player and hands the
 * formatted line to the local logger. Prefix, time and player therefore reflect the moment of
 * writing, not that of the call. The global fields are guarded by globalFieldsLock. Unhandled
 * exceptions come in through the handler bound in the constructor and take the same path.
 */
#include "velmora/platform/core/logging/PlatformLogger.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/core/logging/LogFormatter.h"
#include "velmora/platform/core/logging/LogMessage.h"
#include "velmora/platform/core/logging/PlatformLoggerDecorator.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

namespace {

// The function's bare name: "Buy" for "Task<> velmora::Store::Buy(std::string)".
std::string PlainName(std::string_view function) {
	// The arguments are cut off first because their types hold separators too: in the example, the
	// last colon is the one in "std::string".
	const std::size_t end = function.find('(');
	const std::string_view declared = function.substr(0, end);
	const std::size_t start = declared.find_last_of(" :*&");
	return std::string(start == std::string_view::npos ? declared : declared.substr(start + 1));
}

// When the objects do not match the placeholders, the text is logged unfilled rather than lost.
std::string Filled(std::string_view text, IPlatformLogger::Objects objects) {
	// Without objects the text is not parsed for placeholders, so braces in a plain message stay
	// as they are.
	if (objects.size() == 0) return std::string(text);
	try {
		return FormatList(Culture::Invariant, text, objects);
	} catch (const std::exception& mismatch) {
		return std::string(text) + " (" + mismatch.what() + ")";
	}
}

std::optional<std::string> Present(std::string text) {
	return text.empty() ? std::nullopt : std::optional(std::move(text));
}

} // namespace

PlatformLogger::PlatformLogger(Parts parts, LogFields globalFields)
	: parts(std::move(parts)), globalFields(std::move(globalFields)) {
	// The handler holds a bare `this`, so its binding is kept in disposables and ends with
	// Dispose.
	disposables.Add(velmora::Log::escapes().Bind(this, [this](const velmora::Log::Escape& escape) {
		UnhandledExceptionLogger(escape.exception, escape.processIsEnding);
	}));
}

std::shared_ptr<IPlatformLogger> PlatformLogger::Extend() {
	const std::lock_guard lock(globalFieldsLock);
	return Make<PlatformLoggerDecorator>(SharedFrom(this), globalFields);
}

std::shared_ptr<IPlatformLogger> PlatformLogger::WithPrefix(std::string prefix) {
	prefix_ = std::move(prefix);
	return SharedFrom(this);
}

std::shared_ptr<IPlatformLogger> PlatformLogger::WithField(std::string key, JsonValue value) {
	const std::lock_guard lock(globalFieldsLock);
	globalFields.insert_or_assign(std::move(key), std::move(value));
	return SharedFrom(this);
}

std::shared_ptr<IPlatformLogger> PlatformLogger::WithFields(const LogFields& fields) {
	// WithField takes the lock for each field; holding it here as well would deadlock, since
	// std::mutex is not recursive.
	for (const auto& [key, value] : fields) WithField(key, value);
	return SharedFrom(this);
}

JsonValue PlatformLogger::MetadataOf(LogFields fields) const {
	{
		const std::lock_guard lock(globalFieldsLock);
		// Global fields replace custom ones of the same name: a global "env" of "live" beats a
		// custom "env" of "test".
		for (const auto& [key, value] : globalFields) fields.insert_or_assign(key, value);
	}
	JsonValue metadata = JsonValue::Object();
	for (auto& [key, value] : fields) metadata.Members().push_back({key, std::move(value)});
	return metadata;
}

void PlatformLogger::Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message,
	Fields customFields, Objects objects) {
	// Levels grow with detail, from Suppress at -1: with Info (3), Debug (4) is dropped; with
	// Suppress, even Fatal (0) is.
	if (level > parts.logLevel) return;
	const auto threading = parts.threading.lock();
	if (!threading || !parts.localLogger) return;

	LogMessage line;
	// The text and the objects are only borrowed for this call, so they are turned into an owned
	// string before the dispatch.
	line.message = Filled(message.text, objects);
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
	threading->Dispatch(
		[self = SharedFrom(this), level, line = std::move(line)]() mutable { self->Write(level, std::move(line)); });
}

void PlatformLogger::Write(PlatformLogLevel level, LogMessage message) const {
	FullLogMessage line;
	static_cast<LogMessage&>(line) = std::move(message);
	if (!prefix_.empty()) line.message = prefix_ + " " + line.message;
	line.clientTimestamp = DateTime::UtcNow();
	line.sessionId = parts.sessionId;
	// Once the identification service is gone, the line is still written, with empty app ids and
	// no player.
	if (const auto identification = parts.identification.lock()) {
		line.projectId = identification->projectId();
		line.bundleId = identification->bundleId();
		line.projectVersion = identification->gameVersion();
		// An empty account id is written as null.
		if (const auto player = identification->player()) line.playerId = Present(player->accountId());
	}
	parts.localLogger->Log(level, parts.formatter->Format(line));
}

void PlatformLogger::UnhandledExceptionLogger(const std::exception_ptr& exception, bool processIsEnding) {
	constexpr const char* message = "Unhandled exception logged by the PlatformLogger's UnhandledExceptionEventHandler";
	if (processIsEnding) LogFatal(exception, message);
	LogError(exception, message);
}

} // namespace velmora
