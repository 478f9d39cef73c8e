#pragma once

#include <QObject>

#include <atomic>
#include <memory>

/// The script view that an object of the model keeps in `hueco`, made on first use. Any thread may ask.
template<class Vista, class Objeto>
Vista* VistaScript(std::atomic<QObject*>& hueco, const Objeto* objeto)
{
    QObject* vista = hueco.load(std::memory_order_acquire);
    if (!vista) {
        auto nueva = std::make_unique<Vista>(objeto);
        if (hueco.compare_exchange_strong(vista, nueva.get(), std::memory_order_acq_rel))
            vista = nueva.release();
    }
    return static_cast<Vista*>(vista);
}
