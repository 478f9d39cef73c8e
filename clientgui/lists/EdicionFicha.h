#pragma once

#include "clientgui/forms/LoCalculado.h"
#include "core/records/DiaDelComienzo.h"
#include "core/values/Fallo.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QPointer>

#include <functional>
#include <memory>

class QEvent;
class ZCClientFicha;
class ZCFicha;
class ZCPVControlLista;
class ZCRegistro;

/// One record under edit in a row of a view: a copy, which others see when it is stored. It works in the view's
/// transaction, if there is one. What cannot be is told to the user once and answered with false; nothing is thrown,
/// and what was typed stays until Suelta.
class EdicionFicha
{
public:
    explicit EdicionFicha(ZCPVControlLista& vista);
    ~EdicionFicha();

    /// A stored record, locked in a transaction.
    bool Abre(unsigned int dir);
    /// A new one with its initial contents, linked to the records that the views around are on. What `rellena` writes
    /// does not count as typed, either.
    bool AbreNueva(const std::function<void(ZCFicha&)>& rellena = {});
    /// Raises an event of the view in which handlers may calculate something for the record: that of a column, or of
    /// the row. False when one says no.
    bool Avisa(EMISignalEventoConnect, const ZCIdentificadorPrimario& columna = {}, QEvent* = nullptr);
    bool Guarda();
    void Suelta();

    /// Null when nothing is under edit.
    ZCClientFicha* GetFicha() const { return m_ficha.get(); }
    /// 0 for a new record, and without one.
    unsigned int GetDir() const;
    bool EsNueva() const { return m_ficha && m_nueva; }
    /// For a new record in which nobody has written; as VistaDelDia::EmpiezaHoy.
    bool EmpiezaHoy();
    /// Whether the record is another one since it was opened.
    bool HaCambiado() const;
    /// The field for which it was refused last; empty for none.
    const ZCIdentificadorPrimario& GetCampoRechazado() const { return m_rechazado; }

private:
    void Prepara(std::unique_ptr<ZCClientFicha>);
    /// `mezcla` takes what others have stored into the record. With that the handlers calculate once more; false when
    /// one says no.
    bool AlMezclar(const std::function<void()>& mezcla);
    bool Escribe(Fallo&);
    void DiRechazo(const Fallo&);

    ZCPVControlLista& m_vista;
    std::unique_ptr<ZCClientFicha> m_ficha;
    QPointer<QObject> m_viva; ///< the same
    std::unique_ptr<ZCRegistro> m_alAbrir;
    DiaDelComienzo m_dia; ///< of that
    LoCalculado m_calculado;
    QByteArray m_trasAvisar; ///< the record's bytes after the last handlers
    bool m_nueva = false;
    ZCIdentificadorPrimario m_rechazado;
};
