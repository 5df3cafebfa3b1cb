#include "velmora/engine/phone/desktop/AnalyticsFile.h"

#include "velmora/base/records/Record.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <mutex>

namespace velmora {

struct AnalyticsFile::Event {
	DateTime time;
	std::string id;
	bool oneTime;
	std::vector<AnalyticsParameter> parameters;
	std::shared_ptr<const Headers> headers;

	std::string Serialize() const {
		JsonValue line;
		line["time"] = time.ToText(DateForm::Json);
		line["event"] = id;
		line["oneTime"] = oneTime;
		std::vector<JsonMember>& members = line["parameters"].Members();
		for (const AnalyticsParameter& parameter : parameters) members.push_back({parameter.key, parameter.value});
		line["headers"] = ToJsonValue(*headers);
		return line.Write() + "\n";
	}
};

// The events that wait to be written. Shared with the workers, which may outlive the file's owner.
class AnalyticsFile::Queue {
public:
	// True for the first event of a batch, whose caller has to start a write.
	bool Push(Event event) {
		const std::lock_guard lock(eventsLock);
		if (events.empty()) file = path();
		events.push_back(std::move(event));
		return events.size() == 1;
	}

	void Write() {
		// Held throughout, so that batches stay in order.
		const std::lock_guard writing(writeLock);
		std::unique_lock lock(eventsLock);
		const std::vector<Event> batch = std::exchange(events, {});
		const std::string target = file;
		lock.unlock();

		std::string lines;
		for (const Event& event : batch) lines += event.Serialize();
		if (lines.empty()) return;
		try {
			RotateWhenFull(target);
			Files::Append(target, lines);
			isLosing = false;
		} catch (const FileException& exception) {
			if (!std::exchange(isLosing, true)) Log::Warning("Analytics events are lost: " + exception.message());
		}
	}

private:
	static void RotateWhenFull(const std::string& target) {
		if (!Files::Exists(target) || Files::OpenRead(target).length() < MaxLength) return;
		Files::Delete(target + ".1");
		Files::Move(target, target + ".1");
	}

	std::mutex writeLock;
	std::mutex eventsLock;
	std::vector<Event> events;
	std::string file;
	bool isLosing = false; // as on a full disk; it is said once
};

std::shared_ptr<IAnalyticsSender> IAnalyticsSender::MakeDefault() { return Make<AnalyticsFile>(); }

AnalyticsFile::AnalyticsFile() : queue(std::make_shared<Queue>()) {}

AnalyticsFile::~AnalyticsFile() { disposables.Dispose(); }

std::string AnalyticsFile::path() { return Files::Join(Folders::Current().device, "analytics.jsonl"); }

void AnalyticsFile::Start(const AnalyticsIdentity& identity) {
	headers = std::make_shared<Headers>(Headers{
		{"application", identity.applicationId}, {"account", identity.accountId}, {"install", identity.installId}});

	if (disposables.size() > 0) return;
	// Before the notice `background`, upon which telemetry exports the length of the session.
	disposables.Add(AppLifecycle::Current().paused().Bind(this, [this](bool isPaused) {
		if (isPaused) return CloseSession();
		OpenSession();
	}));
	disposables.Add(AppLifecycle::Current().quit().Bind(this, &AnalyticsFile::CloseSession));
	OpenSession();
}

void AnalyticsFile::Send(const std::string& eventId, std::vector<AnalyticsParameter> parameters, bool oneTime) {
	if (queue->Push({DateTime::UtcNow(), eventId, oneTime, std::move(parameters), headers}))
		WorkerPool::Start([queue = queue] { queue->Write(); });
}

void AnalyticsFile::SetHeader(const std::string& key, const std::string& value) {
	auto changed = std::make_shared<Headers>(*headers);
	changed->Set(key, value);
	headers = std::move(changed);
}

void AnalyticsFile::UploadNow() { queue->Write(); }

void AnalyticsFile::OpenSession() { session.emplace(); }

void AnalyticsFile::CloseSession() {
	UploadNow();
	if (!session) return;
	const double milliseconds = 1000 * session->seconds();
	session.reset();
	sessionClosed_.Set(milliseconds);
}

} // namespace velmora
