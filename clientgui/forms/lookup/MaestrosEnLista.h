#pragma once

#include "clientgui/forms/lookup/ZCListProModel.h"

#include <QSignalBlocker>

#include <utility>

class ZCFicha;
class ZCMapObjeto;

/// With what the codes of the records begin that a widget offers: whoever has chosen a parent beside the control or
/// column `objeto` means one below it. Empty for all records.
QByteArray GetPadreElegido(ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, const ZCMapObjeto* objeto);

/// What the combo box and the list box over the records of a linked table have in common. They offer all of them, or
/// those below the parent that is chosen, by one of their fields and in its order: by their names when none is asked
/// for, and by their codes when they have no names.
class MaestrosEnLista
{
public:
    MaestrosEnLista(const ZCIdentificadorPrimario& enlace, const ZCIdentificadorPrimario& visible,
                    const ZCMapObjeto* objeto)
        : m_enlace(enlace), m_visible(visible), m_objeto(objeto)
    {
    }
    virtual ~MaestrosEnLista() = default;

    /// Gives the record the one in a row; -1 clears the link. It stays when that one cannot be read.
    void GetFicha(ZCFicha*, int fila);
    /// The record in the current row, 0 for none. It stays when others have deleted it, and it has no row any more.
    unsigned int GetElegida() const { return m_elegida; }

protected:
    /// Has the widget show the record's master. True when it has another model.
    template<class W>
    bool Muestra(W& widget, ZCFicha* ficha)
    {
        const QSignalBlocker callado(&widget);
        const QByteArray padre = ficha ? GetPadreElegido(*ficha, m_enlace, m_objeto) : m_padre;
        const bool otro = ficha && (!m_modelo || padre != m_padre);
        if (otro) {
            const auto anterior = std::exchange(m_modelo, GetModelo(*ficha, padre));
            m_padre = padre;
            if (m_modelo)
                PonModelo(widget, *m_modelo, anterior.get());
        }
        widget.PonFila(ficha && m_modelo ? GetFilaDeMaestro(*ficha) : -1);
        m_elegida = m_modelo ? m_modelo->GetDir(widget.GetFila()) : 0;
        return otro && m_modelo;
    }
    /// Offers also those that have been added since. Nothing changes when the server does not answer.
    void TraeMaestros();

    std::shared_ptr<ZCListProModel> m_modelo; ///< since the first record
    unsigned int m_elegida = 0;

private:
    /// Every widget over the same records shares it while there is one, and a new one brings it up to date. Null when
    /// the link leads nowhere.
    std::shared_ptr<ZCListProModel> GetModelo(ZCFicha& ficha, const QByteArray& padre) const;
    /// Also of one that has been added since; -1 for none.
    int GetFilaDeMaestro(ZCFicha& ficha);
    /// In place of the one before. When another widget brings it up to date, its row stays with its record, and nobody
    /// hears of a choice that the user has not made.
    template<class W>
    static void PonModelo(W& widget, ZCListProModel& modelo, const ZCListProModel* anterior)
    {
        widget.setModel(&modelo);
        if (anterior)
            QObject::disconnect(anterior, nullptr, &widget, nullptr);
        struct Antes
        {
            unsigned int dir;
            bool callado;
        };
        const auto antes = std::make_shared<Antes>();
        QObject::connect(&modelo, &QAbstractItemModel::modelAboutToBeReset, &widget, [&widget, &modelo, antes] {
            *antes = {modelo.GetDir(widget.GetFila()), widget.blockSignals(true)};
        });
        QObject::connect(&modelo, &QAbstractItemModel::modelReset, &widget, [&widget, &modelo, antes] {
            widget.PonFila(modelo.GetFila(antes->dir));
            widget.blockSignals(antes->callado);
        });
    }

    ZCIdentificadorPrimario m_enlace, m_visible;
    const ZCMapObjeto* m_objeto;
    QByteArray m_padre; ///< below which the records are
};
