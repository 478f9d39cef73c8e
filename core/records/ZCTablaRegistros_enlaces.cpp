#include "core/records/ZCTablaRegistros.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/Totales.h"
#include "core/records/ZCFicha.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCDecimalPartes.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

#include <algorithm>

// What a change of a record does to the records it points to, and to those that point to it.

using Campo = ZCDisenoTabla::Campo;

namespace {

bool LeeCambiado(const ZCFormula& formula, const ZCRegistro& registro)
{
    if (formula.isEmpty())
        return false;
    const QList<ZCIdentificadorPrimario> campos = formula.GetCampos();
    return std::any_of(campos.cbegin(), campos.cend(), [&registro](const ZCIdentificadorPrimario& campo) {
        return registro.HaCambiadoValor(registro.GetDiseno().PosicionCampo(campo));
    });
}

bool CambiaActualizacion(const ZCMapObjeto* actualizacion, const ZCRegistro& registro)
{
    for (int c = 0; c < NumeroComponentesActualizacion(actualizacion); ++c) {
        const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
        if (LeeCambiado(GetFormulaValorComponenteActualizacion(componente), registro) ||
            LeeCambiado(GetCondicionComponenteActualizacion(componente), registro))
            return true;
    }
    return false;
}

/// As the field will store it, so that taking a value back leaves what was there before.
ZCDecimal ConDecimales(const ZCDecimal& valor, int decimales)
{
    u128 c;
    return ZCDecimalPartes::EsFinito(valor) && ZCDecimalPartes::Entera(valor, decimales, c)
               ? ZCDecimalPartes::Redondeado(ZCDecimalPartes::Negativo(valor), c, -decimales)
               : ZCDecimal();
}

/// Adds a value to a field, or takes it away; false for a type that cannot be added to.
bool Acumula(ZCRegistro& registro, int i, const ZCDecimal& valor, bool deshacer)
{
    const Campo& campo = registro.GetDiseno().GetCampo(i);
    const ZCDecimal cantidad = deshacer ? -valor : valor;
    ZCDato dato;
    registro.GetCampo(i, dato);
    switch (campo.tipo) {
    case tcNumerico: registro.SetCampo(i, dato.GetValor() + ConDecimales(cantidad, campo.decimales)); return true;
    case tcFecha: registro.SetCampo(i, dato.GetFecha().addDays(cantidad.toInt32())); return true;
    case tcHora: registro.SetCampo(i, dato.GetHora().addSecs(cantidad.toInt32())); return true;
    case tcTiempo: registro.SetCampo(i, dato.GetTiempo().addDays(cantidad.toInt32())); return true;
    default: return false;
    }
}

/// The record gives its master nothing: a line of a draft need not lock the article for everybody else. What cannot be
/// computed is told later, by whoever writes it.
bool NadaAporta(const ZCMapObjeto* actualizacion, ZCFicha& ficha)
{
    ZCCalculador* calculador = ficha.GetCalculador();
    const QScopedValueRollback<bool> calla(calculador->m_callaErrores, true);
    const auto esCero = [calculador](const ZCFormula& formula) {
        return calculador->Calcular(formula).GetValor().IsZero() && calculador->GetUltimoError().isEmpty();
    };
    for (int c = 0; c < NumeroComponentesActualizacion(actualizacion); ++c) {
        const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
        const ZCFormula& condicion = GetCondicionComponenteActualizacion(componente);
        if ((condicion.isEmpty() || !esCero(condicion)) &&
            (GetModoComponenteActualizacion(componente) == actValorAbsoluto ||
             !esCero(GetFormulaValorComponenteActualizacion(componente))))
            return false;
    }
    return true;
}

bool HayQueGuardar(const ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    return registro.GetBuffer() != registro.GetOldBuffer() || registro.IsModifiedAlgunCampoObjeto();
}

} // namespace

bool ZCTablaRegistros::CambiaMaestro(const ZCRegistro& registro, int i)
{
    const QVector<int>& padres = registro.GetDiseno().GetCampo(i).ascendientes;
    return registro.HaCambiado(i) ||
           std::any_of(padres.cbegin(), padres.cend(), [&registro](int padre) { return registro.HaCambiado(padre); });
}

std::unique_ptr<ZCFicha> ZCTablaRegistros::CreaFichaDe(ZCRegistro& registro)
{
    std::unique_ptr<ZCFicha> ficha = CreaFicha(GetTabla()->GetFullID());
    if (ficha)
        ficha->SetRegistroExterno(&registro);
    return ficha;
}

bool ZCTablaRegistros::ActualizaCampos(const ZCMapObjeto* actualizacion, bool deshacer, ZCFicha& ficha,
                                       ZCFicha& maestro, bool& cambiado) const
{
    ZCCalculador* calculador = ficha.GetCalculador();
    const QScopedValueRollback<bool> calla(calculador->m_callaErrores, true);
    const auto calcula = [&](const ZCFormula& formula, const ZCMapObjeto* componente, ZCDato& valor) {
        valor = calculador->Calcular(formula);
        if (calculador->GetUltimoError().isEmpty())
            return true;
        SendMensajeError(calculador->GetErrorDe(formula, componente));
        return false;
    };
    for (int c = 0; c < NumeroComponentesActualizacion(actualizacion); ++c) {
        const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
        const ZCFormula& condicion = GetCondicionComponenteActualizacion(componente);
        ZCDato valor;
        if (!condicion.isEmpty()) {
            if (!calcula(condicion, componente, valor))
                return false;
            if (valor.GetValor().IsZero())
                continue;
        }
        const ZCDisenoTabla& diseno = maestro.GetRegistro()->GetDiseno();
        const int i = diseno.PosicionCampo(GetIDCampoComponenteActualizacion(componente));
        if (i < 0 || diseno.GetCampo(i).EsFormula())
            continue;
        if (!calcula(GetFormulaValorComponenteActualizacion(componente), componente, valor))
            return false;
        if (GetModoComponenteActualizacion(componente) == actValorAbsoluto) {
            maestro.SetCampo(i, valor);
            cambiado = true;
        } else if (!deshacer && !CabeEnTotal(*maestro.GetRegistro(), i, valor.GetValor())) {
            QString total;
            GetCampo(maestro.GetTabla(), i)->GetFullDescriptor(total);
            SendMensajeError(
                QCoreApplication::translate("ZCTablaRegistros", "Un total sería mayor de lo que cabe en su campo.") +
                QLatin1Char('\n') + total);
            return false;
        } else if (!valor.GetValor().IsZero() && Acumula(*maestro.GetRegistro(), i, valor.GetValor(), deshacer)) {
            maestro.OnChangeCampo(i);
            cambiado = true;
        }
    }
    return true;
}

bool ZCTablaRegistros::ActualizaMaestros(unsigned int trn, ZCRegistro* viejo, ZCRegistro* nuevo)
{
    const int n = NumeroActualizaciones(GetTabla());
    if (!n)
        return true;
    const std::unique_ptr<ZCFicha> antes = viejo ? CreaFichaDe(*viejo) : nullptr;
    const std::unique_ptr<ZCFicha> ahora = nuevo ? CreaFichaDe(*nuevo) : nullptr;
    const ZCDisenoTabla::Puntero diseno = (viejo ? viejo : nuevo)->GetPunteroDiseno();
    for (int a = 0; a < n; ++a) {
        const ZCMapObjeto* actualizacion = GetActualizacion(GetTabla(), a);
        const int i = diseno->PosicionCampo(GetCampoEnlazadoActualizacion(actualizacion));
        if (i < 0 || (diseno->GetCampo(i).enlace != cpMaestro && diseno->GetCampo(i).enlace != cpIndirectoReal))
            continue;
        const ZCIdentificadorPrimario enlace = diseno->GetCampo(i).id;
        const bool otro = antes && ahora && CambiaMaestro(*nuevo, i);
        if (antes && ahora && !otro && !CambiaActualizacion(actualizacion, *nuevo))
            continue;
        // A master that stays is read and written once, with both contributions.
        const auto actualiza = [&](ZCFicha* quita, ZCFicha* pone) {
            if ((!quita || NadaAporta(actualizacion, *quita)) && (!pone || NadaAporta(actualizacion, *pone)))
                return true;
            ZCFicha* maestro = (pone ? pone : quita)->LockTicarMaestro(enlace, trn);
            // Without a code field there is no telling which record it is.
            if (!maestro || !maestro->GetRegistro() || !maestro->GetRegistro()->GetDir())
                return true;
            bool cambiado = false;
            if ((quita && !ActualizaCampos(actualizacion, true, *quita, *maestro, cambiado)) ||
                (pone && !ActualizaCampos(actualizacion, false, *pone, *maestro, cambiado))) {
                (nuevo ? nuevo : viejo)->SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
                return false;
            }
            if (!cambiado || !HayQueGuardar(*maestro) || maestro->Modificar(trn))
                return true;
            (nuevo ? nuevo : viejo)->SetError(maestro->GetRegistro()->GetError());
            return false;
        };
        if (otro ? !actualiza(antes.get(), nullptr) || !actualiza(nullptr, ahora.get())
                 : (antes || ahora) && !actualiza(antes.get(), ahora.get()))
            return false;
    }
    return true;
}

bool ZCTablaRegistros::TieneFichasEnHistoricos(ZCRegistro& registro)
{
    QList<const ZCMapObjeto*> plurales;
    GetTabla()->GetObjetos(moHistorico, plurales);
    const std::unique_ptr<ZCFicha> ficha = plurales.isEmpty() ? nullptr : CreaFichaDe(registro);
    return ficha && std::any_of(plurales.cbegin(), plurales.cend(), [&ficha](const ZCMapObjeto* plural) {
               // Those that an extension takes over belong to the record that it extends, which stays.
               if (EsHistoricoHeredado(plural))
                   return false;
               ZCTabladir lista;
               delete ficha->CargarHistorico(plural->GetIdentificador(), lista, false);
               return lista.count() > 0;
           });
}

bool ZCTablaRegistros::ActualizaExtensiones(unsigned int trn, ZCFicha& antes, ZCRegistro& nuevo)
{
    const ZCDisenoTabla& diseno = nuevo.GetDiseno();
    ZCRegistro despues(nuevo);
    despues.IgualaBuffers(); // as if it had the new code already
    const std::unique_ptr<ZCFicha> ahora = CreaFichaDe(despues);
    QVector<QPair<int, ZCFicha*>> siguen;
    for (int i = 0; ahora && i < diseno.NumeroCampos(); ++i) {
        const Campo& campo = diseno.GetCampo(i);
        ZCFicha* suya = campo.enlace == cpMaestroExtension ? antes.LockTicarMaestro(campo.id, trn) : nullptr;
        ZCFicha* otra = suya ? ahora->TicarMaestro(campo.id) : nullptr;
        if (suya && !otra) {
            siguen.append({i, suya});
        } else if (otra && !EsDeEstaTransaccion(*otra->GetRegistro())) {
            QString tabla;
            otra->GetTabla()->GetFullDescriptor(tabla);
            SendMensajeError(
                QCoreApplication::translate("ZCTablaRegistros", "El código nuevo ya lo tiene una ficha de %1.")
                    .arg(tabla));
            nuevo.SetError(ErrorZatp::errorCodigoYaExiste);
            return false;
        }
    }
    for (const QPair<int, ZCFicha*>& sigue : qAsConst(siguen)) {
        ZCFicha::CampoToRegistroMaestro(despues, sigue.first, *sigue.second->GetRegistro());
        if (!sigue.second->Modificar(trn)) {
            nuevo.SetError(sigue.second->GetRegistro()->GetError());
            return false;
        }
    }
    return true;
}

/// The parents in the code of a record that extends another one follow that one, with the whole code.
static bool EsCodigoDeExtension(const ZCDisenoTabla& diseno, int i)
{
    const int codigo = diseno.GetCampoCodigo();
    return codigo >= 0 && GetTipoTabla(diseno.GetTabla()) == ttExtension &&
           diseno.GetCampo(codigo).ascendientes.contains(i);
}

bool ZCTablaRegistros::ActualizaHistoricos(unsigned int trn, ZCRegistro& viejo, ZCRegistro& nuevo)
{
    const ZCDisenoTabla& diseno = viejo.GetDiseno();
    QList<const ZCMapObjeto*> plurales;
    GetTabla()->GetObjetos(moHistorico, plurales);
    const std::unique_ptr<ZCFicha> antes =
        plurales.isEmpty() && !diseno.TieneExtensiones() ? nullptr : CreaFichaDe(viejo);
    if (!antes)
        return true;
    const QScopedValueRollback<bool> cambia(m_cambiaCodigo, true);
    if (diseno.TieneExtensiones() && !ActualizaExtensiones(trn, *antes, nuevo))
        return false;
    const ZCIdentificadorRef tabla = GetTabla()->GetFullID();
    // What the records of a plural say of this one: the codes of its parents, then its own.
    QVector<int> codigo =
        diseno.EsSubmaestro() ? diseno.GetCampo(diseno.GetCampoCodigo()).ascendientes : QVector<int>();
    codigo.append(diseno.GetCampoCodigo());
    const auto texto = [](const ZCRegistro& registro, int i) {
        QString valor;
        registro.GetCampo(i, valor);
        return valor;
    };
    for (const ZCMapObjeto* plural : qAsConst(plurales)) {
        if (EsHistoricoHeredado(plural)) // whose records point to the one that this one extends
            continue;
        ZCTabladir lista;
        const std::unique_ptr<ZCFicha> ficha(antes->CargarHistorico(plural->GetIdentificador(), lista, false));
        for (unsigned int n = 0; ficha && n < lista.count(); ++n) {
            if (!ficha->LockLeer(lista.at(n), trn))
                continue;
            ZCRegistro& registro = *ficha->GetRegistro();
            const ZCDisenoTabla& suyo = registro.GetDiseno();
            for (int i = 0; i < suyo.NumeroCampos(); ++i) {
                if (suyo.GetCampo(i).enlace != cpMaestro || suyo.GetCampo(i).tablaEnlazada != tabla ||
                    EsCodigoDeExtension(suyo, i))
                    continue;
                QVector<int> enlace = codigo.size() > 1 ? suyo.GetCampo(i).ascendientes : QVector<int>();
                enlace.append(i);
                bool apunta = enlace.size() == codigo.size();
                for (int c = 0; apunta && c < codigo.size(); ++c)
                    apunta = texto(registro, enlace.at(c)) == texto(viejo, codigo.at(c));
                for (int c = 0; apunta && c < codigo.size(); ++c)
                    registro.SetCampo(enlace.at(c), texto(nuevo, codigo.at(c)));
            }
            if (HayQueGuardar(*ficha) && !ficha->Modificar(trn)) {
                nuevo.SetError(registro.GetError());
                return false;
            }
        }
    }
    return true;
}
