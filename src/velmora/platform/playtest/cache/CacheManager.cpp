/*
 * Writes the frames and data of the running recording to its folder and finds finished recordings
 * again for upload. Screen frames fill a chunk folder until it reaches the size limit, then a pool
 * job zips it while the next chunk is filled. The folder object is shared between the open
 * recording and those jobs, so it lives until the last of them lets go. Write errors of the
 * running recording are reported through onCacheFailed, while errors in the state file are only
 * logged.
 */
#include "velmora/platform/playtest/cache/CacheManager.h"

#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/playtest/cache/ZipArchive.h"

#include <filesystem>
#include <fmt/format.h>

namespace velmora::Playtests {

namespace {

constexpr std::string_view DataFileName = "metadata.json";
constexpr std::string_view StateFileName = "experiment_state.json";

} // namespace

CacheManager::CacheManager(IPlatformLogger& logger)
	: logger(logger.Extend()->WithPrefix("[CacheManager]")),
	  basePath(Files::Join(Folders::Current().persistent, "playtest-recordings")) {}

// Gives up this object's hold on the folder. Compressions under way have their own and continue,
// and ClearCache still works because recordingPath and lastFolder are kept.
void CacheManager::Dispose() {
	dataFile.reset();
	openFolder.reset();
}

// LoadMetadata reads both ids back from the last two levels of this path, so the two must change
// together.
std::string CacheManager::FolderOf(const ExperimentMetadata& metadata) const {
	return Files::JoinPlain(Files::JoinPlain(basePath, metadata.experimentId), metadata.recordingId);
}

// The running recording

void CacheManager::StartRecording(const ExperimentMetadata& metadata) {
	const std::string path = FolderOf(metadata);
	// Held in a local until the end, so that an exception on the way leaves openFolder and
	// lastFolder as they were.
	const auto folder = std::make_shared<RecordingFolder>(path);
	Files::CreateFolder(path);
	dataFile.emplace(Files::Join(path, DataFileName));
	recordingPath = path;
	maxChunkSize = metadata.chunkSize;
	compressionFailure = nullptr;
	OpenChunk(1);
	lastFolder = openFolder = folder;
}

void CacheManager::OpenChunk(int number) {
	chunkNumber = number;
	chunkSize = 0;
	// Pads the number to four digits: chunk 12 gets the folder 0012 and later the archive
	// 0012.zip.
	chunkPath = Files::Join(recordingPath, fmt::format("{:04}", number));
	Files::CreateFolder(chunkPath);
}

void CacheManager::CacheDataRecording(const JsonValue& frameRecord) {
	// Data that arrives after the recording was stopped is ignored, as is an empty record.
	if (dataFile && frameRecord.size() > 0) Write("data", [&] { dataFile->Append(frameRecord); });
}

void CacheManager::CacheScreenRecording(int frameNumber, std::string_view extension, std::string_view bytes) {
	if (bytes.empty()) return;
	Write("screen", [&] {
		// The service expects this name for every resolution.
		Files::Create(Files::Join(chunkPath, fmt::format("{:04}_rgb@720p.{}", frameNumber, extension))).Write(bytes);
		chunkSize += std::ssize(bytes);
		// The limit is tested after writing, so a frame is never split and a chunk can exceed the
		// limit by part of one frame. With a limit of 1000 bytes, 900 already written and a frame
		// of 150, the chunk closes at 1050.
		if (chunkSize < maxChunkSize) return;
		// Has to come before OpenChunk, which replaces the chunkPath that the compression reads.
		CompressChunk().Forget();
		OpenChunk(chunkNumber + 1);
	});
}

// Handles file errors only; other exceptions reach the caller. PlaytestManager answers
// onCacheFailed by disposing of this cache, so callers cannot rely on dataFile being set
// afterwards.
void CacheManager::Write(std::string_view what, const std::function<void()>& write) {
	try {
		write();
	} catch (const FileException& failure) {
		logger->LogError("Failed to cache {0} recording: {1}", {}, {what, failure.message()});
		onCacheFailed_.Trigger();
	}
}

void CacheManager::StopRecording(ExperimentResult result) {
	if (!dataFile) return;
	// Must precede the reset of openFolder, which the job copies. If the last frame filled chunk
	// 3, chunk 4 is still empty with size 0 and gets no archive.
	if (result == ExperimentResult::Completed && chunkSize > 0) CompressChunk().Forget();
	Write("data", [this] { dataFile->Close(); });
	dataFile.reset();
	openFolder.reset();
}

void CacheManager::ClearCache() {
	if (recordingPath.empty()) return logger->LogWarning("There's nothing cached to clear!");
	// While the recording or a compression holds the folder, the shared object has to be told, so
	// that the folder is not removed under a running job. Otherwise a temporary object does it.
	if (const auto folder = lastFolder.lock()) return folder->Discard();
	RecordingFolder(recordingPath).Discard();
}

// Compression

Task<> CacheManager::CompressChunk() {
	// Counts overlapping jobs. The first one renews the completion and the last one sets it: with
	// two chunks in progress, the end of one lowers the count to 1 and waiters keep waiting.
	if (compressions++ == 0) compressionsEnded = {};
	try {
		co_await RunOnPool([folder = openFolder, chunk = chunkPath]() mutable {
			// Released before the job reports its end, so that a discarded folder is already deleted by then.
			const auto claim = std::move(folder);
			ZipFolder(chunk, chunk + ".zip");
			// Reached only when the archive was written; if ZipFolder throws, the frames stay in
			// their folder.
			Files::DeleteFolder(chunk, true);
		});
	} catch (const std::exception&) {
		// Kept for WaitForCompressionComplete, since the task itself is forgotten by its callers.
		// A later failure replaces an earlier one.
		compressionFailure = std::current_exception();
		logger->LogError(compressionFailure, "Failed to compress a chunk");
	}
	if (--compressions == 0) Completion<>(compressionsEnded).TrySet();
}

Task<> CacheManager::WaitForCompressionComplete() {
	if (isCompressing()) co_await compressionsEnded.Wait();
	// The exchange clears the failure, so it is thrown to one waiter only.
	if (compressionFailure) std::rethrow_exception(std::exchange(compressionFailure, nullptr));
}

// Recordings waiting for upload

Task<std::vector<std::string>> CacheManager::GetCachedChunkPaths(const ExperimentMetadata& metadata) {
	return RunOnPool([folder = FolderOf(metadata)] {
		// Only archives are listed, so a chunk that was never compressed is not part of the
		// result. A missing folder gives an empty list.
		return Files::FolderExists(folder) ? Files::FilesIn(folder, "*.zip", false) : std::vector<std::string>();
	});
}

Task<std::string> CacheManager::GetCachedMetadataPath(const ExperimentMetadata& metadata) {
	// Gives an empty string when the recording has no data file.
	return RunOnPool(
		[path = Files::Join(FolderOf(metadata), DataFileName)] { return Files::Exists(path) ? path : ""; });
}

void CacheManager::SaveExperimentState(const ExperimentMetadata& metadata) {
	try {
		const std::string folder = FolderOf(metadata);
		if (!Files::FolderExists(folder))
			return logger->LogWarning("Cannot save experiment state - directory does not exist: " + folder);
		const ExperimentStateData state = metadata;
		Files::WriteAllText(Files::Join(folder, StateFileName), ToJson(state, JsonStyle::Indented));
	} catch (const Exception& failure) {
		logger->LogError("Failed to save experiment state: " + failure.message());
	}
}

// A missing file is accepted, so deleting twice does no harm.
void CacheManager::DeleteExperimentState(const ExperimentMetadata& metadata) {
	try {
		const std::string path = Files::Join(FolderOf(metadata), StateFileName);
		if (!Files::Exists(path)) return;
		Files::Delete(path);
		logger->LogDebug("Deleted experiment state file for " + metadata.experimentId + "/" + metadata.recordingId);
	} catch (const Exception& failure) {
		logger->LogError("Failed to delete experiment state file: " + failure.message());
	}
}

Task<std::vector<MetadataPointer>> CacheManager::TryGetCachedRecordings() {
	std::vector<MetadataPointer> recordings;
	if (!Files::FolderExists(basePath)) co_return recordings;
	const auto folders = co_await RunOnPool([path = basePath] { return RecordingFolder::Scan(path); });
	// Each folder found yields an entry, even if its state file is missing or unreadable.
	for (const std::string& folder : folders) recordings.push_back(co_await LoadMetadata(folder));
	co_return recordings;
}

Task<MetadataPointer> CacheManager::LoadMetadata(std::string folder) {
	// The ids come from the folder names: a path ending in exp7/rec3 gives experiment exp7 and
	// recording rec3. They are therefore known even when the state file cannot be read and the
	// default metadata is used.
	const std::string experimentId = std::filesystem::path(folder).parent_path().filename();
	const std::string recordingId = Files::NameOf(folder);
	const std::string path = Files::Join(folder, StateFileName);
	try {
		if (Files::Exists(path)) {
			const std::string text = co_await RunOnPool([path] { return Files::ReadAllText(path); });
			const auto state = ExperimentStateData::Restore(JsonValue::Parse(text));
			co_return std::make_shared<ExperimentMetadata>(experimentId, recordingId, state);
		}
	} catch (const Exception& failure) {
		logger->LogWarning("Failed to load experiment state for {0}/{1}: {2}. Using default metadata.", {},
			{experimentId, recordingId, failure.message()});
	}
	co_return std::make_shared<ExperimentMetadata>(experimentId, recordingId);
}

} // namespace velmora::Playtests
