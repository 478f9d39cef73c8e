#pragma once

#include <functional>

/// A view whose children are the pages of a wizard. The dialog around it has the buttons.
class VistaDePaginas
{
public:
    virtual ~VistaDePaginas() = default;
    virtual bool isFirstPage() const = 0;
    virtual bool isLastPage() const = 0;
    virtual bool hayItemSelectEnCurrentPage() const = 0;
    virtual void nextPage() = 0;
    virtual void prevPage() = 0;
    /// Called when one of these answers has changed.
    std::function<void()> alCambiarPagina;
};
