#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/Version.h"

#include <memory>
#include <vector>

namespace critters {

class SaveData;

// The save was written by a newer version of the game.
class IncompatibleDataException : public Exception {
public:
	IncompatibleDataException(std::string message, Version clientApplicationVersion, Version dataApplicationVersion)
		: Exception(std::move(message)),
		  clientApplicationVersion(clientApplicationVersion),
		  dataApplicationVersion(dataApplicationVersion) {}
	const char* typeName() const noexcept override { return "IncompatibleDataException"; }

	const Version clientApplicationVersion;
	const Version dataApplicationVersion;
};

// Thrown when a migration step fails. Contains the original exception.
EXCEPTION(MigrationException, Exception);

// One migration step for the save's schema.
class IVersionPatch {
public:
	virtual ~IVersionPatch() = default;
	// The schema version after this step.
	virtual Version version() const = 0;
	virtual void Migrate(SaveData& save) = 0;
	// True if it gives up what the save holds.
	virtual bool emptiesSave() const { return false; }
};

// Migrates old saves step by step to the present schema, and rejects those of newer versions of the game.
class VersionHandler {
public:
	using Patches = std::vector<std::unique_ptr<IVersionPatch>>;

	explicit VersionHandler(Patches patchers);

	// Throws IncompatibleDataException if the save was written by a newer version.
	void CheckDataCompatibility(const SaveData& save) const;
	// Whether Migrate would leave an empty save.
	bool Empties(const SaveData& save) const;
	// Can also throw MigrationException. Steps before the failed one are not undone.
	void Migrate(SaveData& save) const;

private:
	Patches patchers; // sorted by version
	Version clientApplicationVersion;
};

// The migration steps of this game.
VersionHandler::Patches SavePatches();

} // namespace critters
