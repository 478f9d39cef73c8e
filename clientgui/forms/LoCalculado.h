#pragma once

#include "core/kinds/EventoConnect.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QPointer>
#include <QSet>
#include <QWidget>

#include <functional>

class ZCFicha;

/// What handlers make of that which people type in a record, such as a total. When a colleague changes the price, it is
/// nobody's own value, and has to be calculated once more; when he changes something else, nothing runs twice.
class LoCalculado
{
public:
    /// An event whose handlers have calculated something: of an editor, or of a column of a grid.
    struct Aviso
    {
        QPointer<QWidget> editor;
        EMISignalEventoConnect signal;
        ZCIdentificadorPrimario columna;
        std::shared_ptr<const ZCRegistro::Usados> usados; ///< what they have done with the record
        QSet<int> escritos = {};                          ///< in any of their runs

        bool operator==(const Aviso& otro) const
        {
            return editor == otro.editor && signal == otro.signal && columna == otro.columna;
        }
    };

    void Olvida();
    /// Somebody has written in the record. `antes`: its bytes before that.
    void Teclea(const QByteArray& antes, const ZCRegistro&);
    /// Handlers have run for it. Those of other events than "Value changed" may only have looked at it.
    void Anota(const QByteArray& antes, const ZCRegistro&, Aviso);
    bool HayAvisos() const { return !m_avisos.isEmpty(); }
    /// `mezcla` takes what others have stored into the record, for which nothing counts as typed that only handlers
    /// have written. `emite` raises an event once more whose handlers have used what is another now; it answers false
    /// when the record has gone, or a handler says no, which ends it here, too.
    bool AlMezclar(ZCFicha&, const std::function<void()>& mezcla, const std::function<bool(const Aviso&)>& emite);

private:
    struct Escrito
    {
        const QWidget* editor = nullptr; ///< whose handlers were the last to write there
        bool sobreLoTecleado = false;
    };
    /// Those to be raised once more, in the order in which their handlers have run.
    QList<Aviso> Mezcla(ZCRegistro&, const std::function<void()>& mezcla) const;
    /// They have run once more: what was written after them, by hand or by others, stays.
    void AnotaOtraVez(const QByteArray& antes, ZCRegistro&, const QWidget* editor);
    /// What only handlers have written there goes back to what it was in `bytes`.
    void Repon(ZCRegistro&, const QByteArray& bytes, const QSet<int>& menos) const;
    Escrito GetAntes(int i, const QByteArray& antes, const ZCRegistro&) const;

    QList<Aviso> m_avisos;
    QMap<int, Escrito> m_campos;
};
