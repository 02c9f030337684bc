/*
 * Hands out one shared access token for each key, created on first request and kept until it is
 * released. Releasing disposes the token even if callers still hold it, and the next request for
 * the key creates a new one.
 */
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"

#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

#include <utility>

namespace Quorvel {

std::shared_ptr<ManifestedContentAccessToken>
ManifestTokensService::GetTokenFor(const std::string& tokenKey) {
    auto& token = _tokens[tokenKey];
    if (!token) token = _services.Create<ManifestedContentAccessToken>();
    return token;
}

void ManifestTokensService::Release(const std::string& tokenKey) {
    if (const auto token = _tokens.extract(tokenKey)) token.mapped()->Dispose();
}

void ManifestTokensService::ReleaseAll() {
    // The map is emptied before any token is disposed, so the loop runs over its own copy even if
    // disposing leads back to this service.
    for (const auto& [_, token] : std::exchange(_tokens, {}))
        token->Dispose();
}

} // namespace Quorvel
