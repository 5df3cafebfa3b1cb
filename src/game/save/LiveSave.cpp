#include "game/save/LiveSave.h"

#include "game/rules/AppDateTime.h"
#include "game/save/LocalSaveHandler.h"
#include "game/save/SaveSettings.h"
#include "game/save/SaveSnapshot.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/assets/ShippedData.h"

#include <utility>

namespace critters {

LiveSave::LiveSave(std::string accountId, std::shared_ptr<const VersionHandler> versionHandler)
	: accountId(std::move(accountId)),
	  files(Make<LocalSaveHandler>(this->accountId, std::move(versionHandler), ReadShipped<SaveSettings>("save"))) {}

LiveSave::~LiveSave() = default;

Task<> LiveSave::Load() {
	data.CopyFrom(*co_await files->Load());
	data.CompleteWrites();
}

// Changes in a write that is still running count as saved. If it fails, they count as changes again.
bool LiveSave::hasChanges() {
	if (isWriting && !files->isSaving()) FinishWriting();
	return changes_ != (isWriting ? writtenChanges : savedChanges);
}

bool LiveSave::Write() {
	if (!mayChange() || !hasChanges() || isWriting) return false;
	Count();
	BeginWriting();
	return true;
}

void LiveSave::Count() {
	if (countedChanges == changes_) return;
	countedChanges = changes_;
	data.accountId = accountId;
	data.MoveTo(SaveHeader::Writer());
	data.Stamp(AsUnixSeconds(AppDateTime::UtcNow()), isPlayed);
}

void LiveSave::SetPlayed(bool isPlayed, bool isPlayedForNow) {
	if (this->isPlayed && !isPlayed) Count();
	this->isPlayed = isPlayed;
	this->isPlayedForNow = isPlayedForNow;
}

std::shared_ptr<const SaveSnapshot> LiveSave::BeginWriting() {
	const SaveHeader header = data.header();
	if (isPlayedForNow) data.Stamp(data.timestamp, true);
	auto snapshot = std::make_shared<const SaveSnapshot>(data);
	data.header() = header;
	isWriting = files->Save(snapshot);
	writtenChanges = changes_;
	lastWriteTime_ = SystemClock::Current().runningTime();
	return snapshot;
}

void LiveSave::FinishWriting() {
	if (!isWriting) return;
	isWriting = false;
	const bool wasFailing = std::exchange(isFailing, !files->FinishSaving());
	if (!isFailing) savedChanges = writtenChanges;
	if (isFailing && !wasFailing) writingFailed_.Trigger();
}

Task<> LiveSave::UntilWritten() {
	while (files->isSaving()) co_await files->UntilSaved();
}

std::shared_ptr<const SaveSnapshot> LiveSave::WriteForCloud() {
	FinishWriting();
	Change();
	Count();
	data.unsharedWrites = 0;
	return BeginWriting();
}

void LiveSave::Replace(SaveData successor) {
	data = std::move(successor);
	countedChanges = ++changes_;
	BeginWriting();
}

bool LiveSave::Leave(const SaveData& successor) {
	FinishWriting();
	files->Save(std::make_shared<SaveSnapshot>(successor));
	if (!files->FinishSaving()) return false;
	Close();
	return true;
}

void LiveSave::KeepBackup(const SaveData& save, bool isPlayed) { files->KeepBackup(save, isPlayed); }

void LiveSave::Delete() {
	files->Delete();
	Close();
}

void LiveSave::Wipe() {
	files->WipeSaveData();
	data.Wipe();
	if (data.timestamp != 0) ++data.newGames; // else there was no game yet
	SetPlayed(true);
	Change();
}

} // namespace critters
