#pragma once

#include "Kiln/container/Container.h"

#include <map>
#include <memory>

namespace Quorvel::Tillwick {

// Makes one value for each parameter, and returns the same one from then on.
template <class Parameter, class Value> class CachingIFactory {
public:
    virtual ~CachingIFactory() = default;

    Value Create(const Parameter& parameter) {
        const auto found = _cache.find(parameter);
        if (found != _cache.end()) return found->second;
        Value value = CreateNew(parameter);
        _cache.emplace(parameter, value);
        return value;
    }

protected:
    virtual Value CreateNew(const Parameter& parameter) = 0;

private:
    std::map<Parameter, Value> _cache;
};

// The same for classes that the container makes: the parameter is one argument of their constructor.
template <class Parameter, class T>
class CachingFactory : public CachingIFactory<Parameter, std::shared_ptr<T>> {
public:
    explicit CachingFactory(Kiln::Container& container) : _container(container) {}

protected:
    std::shared_ptr<T> CreateNew(const Parameter& parameter) override {
        return _container.Create<T>(parameter);
    }

private:
    Kiln::Container& _container;
};

} // namespace Quorvel::Tillwick
