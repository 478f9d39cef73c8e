#pragma once

#include "core/kinds/EventoConnect.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QByteArray>
#include <QList>
#include <QMap>
#include <QPointer>
#include <QWidget>

#include <functional>

class ZCRegistro;

/// What handlers make of that which people type in a record, such as a total. When a colleague changes the price, it is
/// nobody's own value, and has to be calculated once more.
class LoCalculado
{
public:
    /// An event whose handlers have calculated something: of an editor, or of a column of a grid.
    struct Aviso
    {
        QPointer<QWidget> editor;
        EMISignalEventoConnect signal;
        ZCIdentificadorPrimario columna;

        bool operator==(const Aviso& otro) const
        {
            return editor == otro.editor && signal == otro.signal && columna == otro.columna;
        }
    };

    void Olvida();
    /// Somebody has written in the record. `antes`: its bytes before that.
    void Teclea(const QByteArray& antes, const ZCRegistro&);
    /// Handlers have run for it. Those of other events than "Value changed" may only have looked at it.
    void Anota(const QByteArray& antes, const ZCRegistro&, const Aviso&);
    /// They have run once more: what was written after them, by hand or by others, stays.
    void AnotaOtraVez(const QByteArray& antes, ZCRegistro&, QWidget* editor);
    /// `mezcla` takes what others have stored into the record, for which nothing counts as typed that only handlers
    /// have written. Whether that has changed something, so that they have to run once more.
    bool Mezcla(ZCRegistro&, const std::function<void()>& mezcla) const;
    /// In the order in which their handlers have run.
    const QList<Aviso>& GetAvisos() const { return m_avisos; }

private:
    struct Escrito
    {
        const QWidget* editor = nullptr; ///< whose handlers were the last to write there
        bool sobreLoTecleado = false;
    };
    /// What only handlers have written goes back to what was read.
    void Aparta(ZCRegistro&) const;
    Escrito GetAntes(int i, const QByteArray& antes, const ZCRegistro&) const;

    QList<Aviso> m_avisos;
    QMap<int, Escrito> m_campos;
};
