#include "game/save/LocalSaveHandler.h"

#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/SaveFiles.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/VersionHandler.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/tasks/WorkerPool.h"

namespace critters {

static const std::string FolderSuffix = "_Data";

LocalSaveHandler::LocalSaveHandler(
	const std::string& accountId, std::shared_ptr<const VersionHandler> versionHandler, const SaveSettings& settings)
	: versionHandler(std::move(versionHandler)),
	  files(std::make_shared<SaveFiles>(
		  Files::JoinPlain(Folders::Current().persistent, accountId + FolderSuffix), settings)),
	  write(std::make_shared<std::atomic<WriteState>>(WriteState::None)) {}

// Waits for a running write, since the next run reads the same files.
LocalSaveHandler::~LocalSaveHandler() { FinishSaving(); }

std::string LocalSaveHandler::FindLastSavedAccountId() {
	const std::string& root = Folders::Current().persistent;
	if (!Files::FolderExists(root)) return {};
	std::string accountId;
	std::optional<DateTime> latest;
	for (const std::string& folder : Files::FoldersIn(root)) {
		if (!folder.ends_with(FolderSuffix)) continue;
		const std::optional<DateTime> written = SaveFiles::LastWriteTime(folder);
		if (written <= latest) continue;
		latest = written;
		accountId = Files::NameOf(folder.substr(0, folder.size() - FolderSuffix.size()));
	}
	return accountId;
}

Task<std::shared_ptr<SaveData>> LocalSaveHandler::Load() {
	if (cached) co_return std::make_shared<SaveData>(cached->ToSave());
	std::shared_ptr<SaveData> save = co_await RunOnPool([files = files]() -> std::shared_ptr<SaveData> {
		std::optional<SaveData> found = files->LoadData();
		return found ? std::make_shared<SaveData>(std::move(*found)) : nullptr;
	});
	if (save && versionHandler->Empties(*save)) {
		AppLogger::Warn("A game of version " + save->schemaVersion +
				" cannot be continued. It is kept as outdated.json.bak, and a new one begins",
			"Load");
		files->KeepOutdated();
	}
	if (!save) {
		if (!files->isEmpty()) {
			LocalPersistenceDevice::SetHasDamagedSave(true);
			Preferences::Current().TrySave();
		}
		save = std::make_shared<SaveData>();
		save->deviceId = SaveHeader::Writer();
		save->awaitsCloudComparison = true;
	}
	try {
		versionHandler->Migrate(*save);
	} catch (const MigrationException& failure) {
		const ExceptionText inner = Describe(failure.inner());
		AppLogger::Error(Format("Exception when migrating save data. Error: {0} {1} {2}", failure.message(),
							 inner.message, inner.stack),
			"Load");
	}
	cached = std::make_shared<const SaveSnapshot>(*save);
	co_return save;
}

bool LocalSaveHandler::Save(std::shared_ptr<const SaveSnapshot> save) {
	if (isSaving()) return false;
	cached = save;
	*write = WriteState::Running;
	WorkerPool::Start([files = files, write = write, save = std::move(save)] {
		WriteState result = WriteState::Failed;
		try {
			files->Write(save->ToSave());
			result = WriteState::Written;
		} catch (const std::exception&) {
			AppLogger::Exception(std::current_exception());
		}
		*write = result;
		write->notify_all();
	});
	return true;
}

bool LocalSaveHandler::isSaving() const { return *write == WriteState::Running; }

bool LocalSaveHandler::FinishSaving() const {
	write->wait(WriteState::Running);
	return *write != WriteState::Failed;
}

Task<> LocalSaveHandler::UntilSaved() const {
	co_await RunOnPool([write = write] { write->wait(WriteState::Running); });
}

void LocalSaveHandler::KeepBackup(const SaveData& save, bool isPlayed) {
	FinishSaving();
	files->KeepBackup(save, isPlayed);
}

void LocalSaveHandler::Delete() {
	FinishSaving();
	cached = nullptr;
	files->DeleteAll();
}

void LocalSaveHandler::WipeSaveData() {
	if (!cached) return;
	SaveData save = cached->ToSave();
	save.Wipe();
	cached = std::make_shared<const SaveSnapshot>(save);
}

} // namespace critters
