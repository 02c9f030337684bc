#pragma once

namespace Quorvel {

// How a request for a bundle ended.
enum class ManifestLoadResult {
    Loaded,
    NotExists,
    Failed,
    Superseded, // by a newer request
};

} // namespace Quorvel
