#include "velmora/platform/popups/rules/CounterManager.h"

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/serialization/Nrbf.h"

namespace velmora::Popups {

namespace {

constexpr char ActionsFile[] = "ra_counterstorage_actions_v2.bin";
constexpr char EventsFile[] = "ra_counterstorage_events_v2.bin";
constexpr char SessionFile[] = "ra_session_counter_file.bin";
constexpr char SessionLibrary[] = "Velmora.Platform.Services.PopupOffers";
constexpr char SessionClass[] = "Velmora.Platform.PopupOffers.RemoteActions.SessionCounterFile";

std::int64_t GetDaysSinceEpoch() { return (DateTime::UtcNow() - DateTime::UnixEpoch).ticks() / TimeSpan::TicksPerDay; }

} // namespace

CounterManager::CounterManager(std::string folder, std::shared_ptr<IPlatformLogger> logger)
	: folder(std::move(folder)),
	  logger(std::move(logger)),
	  today(GetDaysSinceEpoch()),
	  session(BeginSession()),
	  actions(LoadFile(ActionsFile)),
	  events(LoadFile(EventsFile)) {}

std::int32_t CounterManager::BeginSession() const {
	const std::string path = Files::Join(folder, SessionFile);
	std::int32_t number = 1;
	try {
		if (Files::Exists(path))
			number += static_cast<std::int32_t>(
				Nrbf::Deserialize(Files::ReadAllBytes(path), SessionClass)["SessionCount"].AsInteger());
	} catch (const std::exception& failure) {
		logger->LogDebug(failure.what());
	}
	SaveFile(SessionFile, Nrbf::Serialize(Nrbf::Object(SessionClass, {{"SessionCount", number}}), SessionLibrary));
	return number;
}

void CounterManager::Count(CounterKind kind, const std::string& key) {
	(kind == CounterKind::Action ? actions : events).Store(key, today, session);
}

std::int64_t CounterManager::GetCountForDays(CounterKind kind, const std::string& key, std::int64_t days) const {
	return Logged(kind, key, storage(kind).CountOverDays(key, today, days), days, "days");
}

std::int64_t CounterManager::GetCountForSessions(
	CounterKind kind, const std::string& key, std::int64_t sessions) const {
	return Logged(kind, key, storage(kind).CountOverSessions(key, session, sessions), sessions, "sessions");
}

std::int64_t CounterManager::Logged(
	CounterKind kind, const std::string& key, std::int64_t count, std::int64_t span, const char* unit) const {
	logger->LogDebug("remote-actions {0} counter [{1}]: {2} over {3} {4}", {},
		{kind == CounterKind::Action ? "action" : "event", key, count, span, unit});
	return count;
}

void CounterManager::Save() const {
	SaveFile(ActionsFile, actions.Serialize());
	SaveFile(EventsFile, events.Serialize());
}

CounterStorage CounterManager::LoadFile(const char* name) const {
	const std::string path = Files::Join(folder, name);
	try {
		if (!Files::Exists(path)) return {};
		return CounterStorage::Deserialize(Files::ReadAllBytes(path));
	} catch (const Exception& failure) {
		logger->LogError("Error to load counter file: " + failure.message());
		return {};
	}
}

void CounterManager::SaveFile(const char* name, std::string_view bytes) const {
	try {
		Files::WriteAllBytes(Files::Join(folder, name), bytes);
		isFailing = false;
	} catch (const FileException& failure) {
		if (!std::exchange(isFailing, true)) logger->LogError("Error to save counter file: " + failure.message());
	}
}

} // namespace velmora::Popups
