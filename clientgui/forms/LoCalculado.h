#pragma once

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
    void Olvida();
    /// Somebody has written in the record. `antes`: its bytes before that.
    void Teclea(const QByteArray& antes, const ZCRegistro&);
    /// The handlers of an editor have run for it.
    void Anota(const QByteArray& antes, const ZCRegistro&, QWidget* editor);
    /// They have run once more: what was written after them, by hand or by others, stays.
    void AnotaOtraVez(const QByteArray& antes, ZCRegistro&, QWidget* editor);
    /// `mezcla` takes what others have stored into the record, for which nothing counts as typed that only handlers
    /// have written. Whether that has changed something, so that they have to run once more.
    bool Mezcla(ZCRegistro&, const std::function<void()>& mezcla) const;
    /// In the order in which their handlers have run.
    const QList<QPointer<QWidget>>& GetEditores() const { return m_editores; }

private:
    struct Escrito
    {
        const QWidget* editor = nullptr; ///< whose handlers were the last to write there
        bool sobreLoTecleado = false;
    };
    /// What only handlers have written goes back to what was read.
    void Aparta(ZCRegistro&) const;
    Escrito GetAntes(int i, const QByteArray& antes, const ZCRegistro&) const;

    QList<QPointer<QWidget>> m_editores;
    QMap<int, Escrito> m_campos;
};
