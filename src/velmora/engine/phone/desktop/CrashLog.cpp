#include "velmora/engine/phone/desktop/CrashLog.h"

#include "velmora/base/Exception.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/device/Files.h"

namespace velmora {

namespace {

constexpr std::size_t MaxLines = 64;
constexpr std::size_t MaxLineLength = 1'000;
constexpr std::size_t MaxTextLength = 20'000; // of a message or a stack
constexpr std::size_t MaxLength = 1'000'000;

} // namespace

std::shared_ptr<ICrashReporter> ICrashReporter::MakeDefault() { return std::make_shared<CrashLog>(); }

std::string CrashLog::path() { return Files::Join(Folders::Current().device, "crashes.log"); }

std::string CrashLog::formerPath() { return path() + ".former"; }

bool CrashLog::Prepare() {
	StopListening(); // the app may call this again
	escapes = velmora::Log::escapes().Bind([this](const velmora::Log::Escape& escape) {
		const ExceptionText text = Describe(escape.exception);
		Report({text.typeName, text.message, text.stack});
	});
	return velmora::Log::Guard("preparing the crash log", [] {
		if (!Files::Exists(path()) || Files::OpenRead(path()).length() <= static_cast<std::int64_t>(MaxLength)) return;
		// Its reports are still to be read, most likely those of the last run.
		if (Files::Exists(formerPath())) Files::Delete(formerPath());
		Files::Move(path(), formerPath());
	});
}

void CrashLog::SetCollectionEnabled(bool isEnabled) {
	std::lock_guard guard(lock);
	isCollecting = isEnabled;
}

// A file has no crash statistics for this to affect, so the setting is only recorded.
void CrashLog::SetReportUncaughtExceptionsAsFatal(bool isFatal) {
	SetKey("uncaught exceptions are fatal", isFatal ? "yes" : "no");
}

void CrashLog::Log(std::string_view line) {
	std::lock_guard guard(lock);
	if (lines.size() == MaxLines) lines.pop_front();
	lines.push_back(DateTime::UtcNow().ToText(DateForm::Seconds) + " " + std::string(line.substr(0, MaxLineLength)));
}

void CrashLog::Report(const CrashReport& report) {
	std::lock_guard guard(lock);
	// A fault that comes back in each frame would fill the disk. Its first reports are the ones that tell most.
	if (!isCollecting || reportedLength > MaxLength) return;
	std::string text = "== " + DateTime::UtcNow().ToText(DateForm::Seconds) + " " + report.typeName + ": " +
		report.message.substr(0, MaxTextLength);
	text += "\n" + report.stack.substr(0, MaxTextLength) + "\n";
	for (const auto& key : keys) {
		text += key.key + " = " + key.value + "\n";
	}
	for (const std::string& line : lines) {
		text += line + "\n";
	}
	reportedLength += text.length();
	try {
		Files::Append(path(), text);
	} catch (const FileException&) {
		// To log it would report it here again.
	}
}

void CrashLog::SetUserId(std::string_view userId) { SetKey("user", userId); }

void CrashLog::SetKey(std::string_view key, std::string_view value) {
	std::lock_guard guard(lock);
	keys.Set(key, std::string(value));
}

} // namespace velmora
