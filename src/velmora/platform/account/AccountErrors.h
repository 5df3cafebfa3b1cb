#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"

#include <cstdint>
#include <memory>
#include <string>

namespace velmora {

ENUM(AccountAssociationErrorType, LoginWithProviderFailed, InternalError, ProviderAlreadyAssociatedWithAnotherAccount);
ENUM(AccountDisassociationErrorType, InternalError);
ENUM(AccountRecoveryErrorType, NoAccountFound, LoginWithProviderFailed, InternalError);

struct PlatformAccountError {
	std::int32_t code = 0;
	std::string message;
};

struct AccountAssociationError {
	AccountAssociationErrorType errorType{};
	std::string message;
	std::string alreadyAssociatedAccountId; // the account that is already linked to the provider
};

struct AccountDisassociationError {
	AccountDisassociationError(AccountDisassociationErrorType errorType, std::string message)
		: errorType(errorType), message(std::move(message)) {}
	explicit AccountDisassociationError(const PlatformAccountError& error)
		: AccountDisassociationError(AccountDisassociationErrorType::InternalError, error.message) {}

	AccountDisassociationErrorType errorType;
	std::string message;
};

struct AccountRecoveryError {
	AccountRecoveryErrorType errorType{};
	std::string message;
};

struct ProviderAssociationLoadError {
	std::string message;
};

// Automatic linking of a sign-in provider failed, either at the login or at the association. Exactly one of the two
// errors is set.
class AutoAssociationException : public Exception {
public:
	AutoAssociationException(std::string message, PlatformAccountError loginError)
		: Exception(std::move(message)), loginError(std::make_shared<PlatformAccountError>(std::move(loginError))) {}
	AutoAssociationException(std::string message, AccountAssociationError associationError)
		: Exception(std::move(message)),
		  associationError(std::make_shared<AccountAssociationError>(std::move(associationError))) {}
	const char* typeName() const noexcept override { return "AutoAssociationException"; }

	const std::shared_ptr<const PlatformAccountError> loginError;
	const std::shared_ptr<const AccountAssociationError> associationError;
};

// The numeric codes by which analytics and logs report these errors.
namespace AccountErrorTypes {
std::int32_t ToStatusCode(AccountRecoveryErrorType errorType);
std::int32_t ToStatusCode(AccountAssociationErrorType errorType);
} // namespace AccountErrorTypes

} // namespace velmora
