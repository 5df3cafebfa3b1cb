/*
 * Keeps a set of headers and a stopwatch beside the file. Start fills the headers and ties the
 * stopwatch to the app's lifecycle notices; Send then copies the headers, as they stand at that
 * moment, into its line. A header changed by SetHeader therefore affects later lines only.
 */
#include "engine/phone/desktop/AnalyticsFile.h"

#include "base/json/Json.h"
#include "engine/Log.h"
#include "engine/device/AppLifecycle.h"
#include "engine/device/Files.h"

namespace {

// Checked only in Start, so the file may grow past this during a run. A longer file is deleted
// whole, not trimmed.
constexpr std::int64_t MaxLength = 4'000'000;

} // namespace

std::shared_ptr<IAnalyticsSender> IAnalyticsSender::MakeDefault() { return Make<AnalyticsFile>(); }

AnalyticsFile::~AnalyticsFile() { disposables.Dispose(); }

std::string AnalyticsFile::path() { return Files::Join(Folders::Current().device, "analytics.jsonl"); }

void AnalyticsFile::Start(const AnalyticsIdentity& identity) {
	// Also drops what SetHeader stored before, so extra headers must be set after Start.
	headers.Clear();
	headers.Set("application", identity.applicationId);
	headers.Set("account", identity.accountId);
	headers.Set("install", identity.installId);
	Log::Guard("shortening the analytics file", [] {
		if (Files::Exists(path()) && Files::OpenRead(path()).length() > MaxLength) Files::Delete(path());
	});

	// A repeated Start only renews the headers: binding again would run each handler twice, and
	// the running session goes on.
	if (disposables.size() > 0) return;
	disposables.Add(AppLifecycle::Current().foreground().Bind(this, &AnalyticsFile::OpenSession));
	disposables.Add(AppLifecycle::Current().background().Bind(this, &AnalyticsFile::CloseSession));
	disposables.Add(AppLifecycle::Current().quit().Bind(this, &AnalyticsFile::CloseSession));
	OpenSession();
}

void AnalyticsFile::Send(const std::string& eventId, const std::vector<AnalyticsParameter>& parameters, bool oneTime) {
	JsonValue line = JsonValue::Object();
	line["time"] = DateTime::UtcNow().ToText(DateForm::Json);
	line["event"] = eventId;
	line["oneTime"] = oneTime;
	line["parameters"] = JsonValue::Object();
	for (const AnalyticsParameter& parameter : parameters) {
		line["parameters"].Members().push_back({parameter.key, parameter.value});
	}
	// Without headers the line has no "headers" member at all.
	for (const auto& header : headers) {
		line["headers"][header.key] = header.value;
	}
	Log::Guard("writing analytics", [&] { Files::Append(path(), line.Write() + "\n"); });
}

void AnalyticsFile::SetHeader(const std::string& key, const std::string& value) { headers.Set(key, value); }

// Replaces a stopwatch that still runs, whose time is then never reported.
void AnalyticsFile::OpenSession() { session.emplace(); }

void AnalyticsFile::CloseSession() {
	// Background and quit may both arrive; the second finds no session and reports nothing.
	if (!session) return;
	const double milliseconds = 1000 * session->seconds();
	session.reset();
	sessionClosed_.Set(milliseconds);
}
