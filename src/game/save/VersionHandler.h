#pragma once

#include "base/Exception.h"
#include "base/Version.h"

#include <memory>
#include <vector>

class SaveData;

// A save that a newer version of the game wrote.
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

// Carries the failure of the step.
EXCEPTION(MigrationException, Exception);

// One step in the history of the save's schema.
class IVersionPatch {
public:
	virtual ~IVersionPatch() = default;
	// Of the schema that the step leads to.
	virtual Version version() const = 0;
	virtual void Migrate(SaveData& save) = 0;
};

// Refuses saves of a newer game and leads older ones, step by step, to the present schema.
class VersionHandler {
public:
	using Patches = std::vector<std::unique_ptr<IVersionPatch>>;

	explicit VersionHandler(Patches patchers);

	// Throws IncompatibleDataException for a save of a newer game.
	void CheckDataCompatibility(const SaveData& save) const;
	// Also throws MigrationException; the steps before the failed one then stay done.
	void Migrate(SaveData& save) const;

private:
	Patches patchers; // by version
	Version clientApplicationVersion;
};

// The steps of this game.
VersionHandler::Patches SavePatches();
