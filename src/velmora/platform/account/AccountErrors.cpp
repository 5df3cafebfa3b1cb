/*
 * Translates error types into fixed numbers, from 1001 for recovery and from 1101 for association,
 * so that one number tells both the operation and the cause.
 */
#include "velmora/platform/account/AccountErrors.h"

namespace velmora::AccountErrorTypes {

std::int32_t ToStatusCode(AccountRecoveryErrorType errorType) {
	switch (errorType) {
	case AccountRecoveryErrorType::NoAccountFound: return 1003;
	case AccountRecoveryErrorType::LoginWithProviderFailed: return 1002;
	case AccountRecoveryErrorType::InternalError: return 1001;
	}
	// Reached only by a value that is none of the enumerators.
	return -1;
}

std::int32_t ToStatusCode(AccountAssociationErrorType errorType) {
	switch (errorType) {
	case AccountAssociationErrorType::LoginWithProviderFailed: return 1102;
	case AccountAssociationErrorType::InternalError: return 1101;
	case AccountAssociationErrorType::ProviderAlreadyAssociatedWithAnotherAccount: return 1103;
	}
	return -1;
}

} // namespace velmora::AccountErrorTypes
