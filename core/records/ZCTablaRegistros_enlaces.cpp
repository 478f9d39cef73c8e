#include "core/records/ZCTablaRegistros.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/AportesPorClave.h"
#include "core/records/Totales.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScopeGuard>
#include <QScopedValueRollback>

#include <algorithm>
#include <map>

// What a change of a record does to the records it points to, and to those that point to it.

using Campo = ZCDisenoTabla::Campo;

namespace {

bool LeeCambiado(const ZCFormula& formula, const ZCRegistro& registro)
{
    if (formula.isEmpty())
        return false;
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const auto cambiado = [&registro](int i) { return registro.HaCambiadoValor(i); };
    const QList<ZCIdentificadorPrimario> campos = formula.GetCampos();
    return std::any_of(campos.cbegin(), campos.cend(), [&](const ZCIdentificadorPrimario& campo) {
        const int i = diseno.PosicionCampo(campo);
        // The repair no. 1 of another vehicle is another one.
        const QVector<int> padres = i < 0 ? QVector<int>() : diseno.GetCampo(i).ascendientes;
        return cambiado(i) || std::any_of(padres.cbegin(), padres.cend(), cambiado);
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

/// Adds a value to a field, or takes it away; false for a type that cannot be added to.
bool Acumula(SumasDeMaestro& sumas, ZCRegistro& registro, int i, const ZCDecimal& valor, bool deshacer)
{
    const Campo& campo = registro.GetDiseno().GetCampo(i);
    if (campo.tipo == tcNumerico) {
        sumas.Acumula(registro, i, valor, deshacer);
        return true;
    }
    const ZCDecimal aporte = GetAporte(campo, valor);
    ZCDato dato;
    registro.GetCampo(i, dato);
    if (!SumaAporte(campo, dato, deshacer ? -aporte : aporte))
        return false;
    registro.SetCampo(i, dato);
    return true;
}

bool EsComoSeDio(const ZCRegistro& maestro, int i, const ZCDato& valor)
{
    ZCRegistro dado(maestro);
    dado.SetCampo(i, valor);
    return dado.GetBuffer() == maestro.GetBuffer();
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

/// A record that is getting another code, which it has only after all that points to it.
struct CambioDeCodigo
{
    ZCIdentificadorRef tabla;
    ZCDisenoTabla::Puntero diseno;
    zdir n;
    QByteArray antes, ahora;
};
/// Those on this thread: each follows the one before.
thread_local QVector<CambioDeCodigo> cambiosDeCodigo;

QByteArray ClaveDelCodigo(ZCRegistro& registro)
{
    const int k = registro.GetDiseno().GetIndiceCodigo();
    return registro.CalcularClaves(k) ? registro.GetKeydirArray(k)->GetClave(0) : QByteArray();
}

/// The number of the master that a link names by the code that this is about to get; 0 for any other.
zdir MaestroConOtroCodigo(const ZCRegistro& registro, int i)
{
    const Campo& campo = registro.GetDiseno().GetCampo(i);
    const auto suyo = std::find_if(cambiosDeCodigo.cbegin(), cambiosDeCodigo.cend(), [&](const CambioDeCodigo& cambio) {
        return cambio.tabla == campo.tablaEnlazada &&
               ZCFicha::GetClaveDelMaestro(registro, i, cambio.diseno) == cambio.ahora;
    });
    return suyo == cambiosDeCodigo.cend() ? 0 : suyo->n;
}

/// The record names a repair by a vehicle and a number, and this is the vehicle: whoever gives that another code leaves
/// it to the repair, which follows with all that is its own.
bool SigueConOtroEnlace(ZCFicha& ficha, int i)
{
    const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
    for (int j = 0; j < diseno.NumeroCampos(); ++j) {
        const Campo& campo = diseno.GetCampo(j);
        if (campo.enlace != cpMaestro || !campo.ascendientes.contains(i) || ficha.IsEmpty(j))
            continue;
        const ZCFicha* maestro = ficha.TicarMaestro(campo.id);
        if (maestro && maestro->GetRegistro()->GetDir() && maestro->GetRegistro()->GetDiseno().EsSubmaestro())
            return true;
    }
    return false;
}

/// How many masters, each of the one before, are being changed on this thread.
thread_local int actualizando = 0;

} // namespace

bool ZCTablaRegistros::CambiaMaestro(const ZCRegistro& registro, int i)
{
    const QVector<int>& padres = registro.GetDiseno().GetCampo(i).ascendientes;
    return registro.HaCambiado(i) ||
           std::any_of(padres.cbegin(), padres.cend(), [&registro](int padre) { return registro.HaCambiado(padre); });
}

bool ZCTablaRegistros::SigueConSuMaestro(const ZCRegistro& registro, int i)
{
    if (cambiosDeCodigo.isEmpty())
        return false;
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    ZCRegistro antes(registro);
    antes.SetBuffer(registro.GetOldBuffer());
    const auto sigue = [&](int enlace) {
        const Campo& campo = diseno.GetCampo(enlace);
        return campo.enlace == cpMaestro &&
               std::any_of(cambiosDeCodigo.cbegin(), cambiosDeCodigo.cend(), [&](const CambioDeCodigo& cambio) {
                   return cambio.tabla == campo.tablaEnlazada &&
                          ZCFicha::GetClaveDelMaestro(antes, enlace, cambio.diseno) == cambio.antes &&
                          ZCFicha::GetClaveDelMaestro(registro, enlace, cambio.diseno) == cambio.ahora;
               });
    };
    const QVector<int>& padres = diseno.GetCampo(i).ascendientes;
    return sigue(i) || std::any_of(padres.cbegin(), padres.cend(), sigue);
}

std::unique_ptr<ZCFicha> ZCTablaRegistros::CreaFichaDe(ZCRegistro& registro)
{
    std::unique_ptr<ZCFicha> ficha = CreaFicha(GetTabla()->GetFullID());
    if (ficha)
        ficha->SetRegistroExterno(&registro);
    return ficha;
}

bool ZCTablaRegistros::ActualizaCampos(const ZCMapObjeto* actualizacion, bool deshacer, ZCFicha& ficha,
                                       ZCFicha& maestro, SumasDeMaestro& sumas, bool& cambiado) const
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
            if (sumas.solas)
                continue;
            if (deshacer && !cambiosDeCodigo.isEmpty()) {
                EsComoSeDio(*maestro.GetRegistro(), i, valor) ? void(sumas.deOtros.remove(i))
                                                              : void(sumas.deOtros.insert(i));
                continue;
            }
            if (sumas.deOtros.contains(i))
                continue;
            maestro.SetCampo(i, valor);
            cambiado = true;
        } else if (!valor.GetValor().IsZero() &&
                   Acumula(sumas, *maestro.GetRegistro(), i, valor.GetValor(), deshacer)) {
            maestro.OnChangeCampo(i);
            cambiado = true;
        }
    }
    return true;
}

/// Told when they do not.
static bool CabenLasSumas(const SumasDeMaestro& sumas, const ZCRegistro& maestro)
{
    const int i = sumas.BuscaSinSitio(maestro);
    if (i < 0)
        return true;
    QString total;
    GetCampo(maestro.GetTabla(), i)->GetFullDescriptor(total);
    SendMensajeError(
        QCoreApplication::translate("ZCTablaRegistros", "Un total sería mayor de lo que cabe en su campo.") +
        QLatin1Char('\n') + total);
    return false;
}

bool ZCTablaRegistros::ActualizaMaestros(unsigned int trn, ZCRegistro* viejo, ZCRegistro* nuevo)
{
    const int n = NumeroActualizaciones(GetTabla());
    if (!n)
        return true;
    constexpr int maximo = 100; // or a record that is above itself would add up without end
    const QScopedValueRollback<int> nivel(actualizando, actualizando + 1);
    if (actualizando > maximo) {
        QString tabla;
        GetTabla()->GetFullDescriptor(tabla);
        SendMensajeError(
            QCoreApplication::translate("ZCTablaRegistros", "Una ficha de %1 se suma a sí misma a través de otras.")
                .arg(tabla));
        (nuevo ? nuevo : viejo)->SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
        return false;
    }
    std::map<std::pair<const ZCFicha*, int>, std::unique_ptr<ZCFicha>> conOtroCodigo;
    const std::unique_ptr<ZCFicha> antes = viejo ? CreaFichaDe(*viejo) : nullptr;
    const std::unique_ptr<ZCFicha> ahora = nuevo ? CreaFichaDe(*nuevo) : nullptr;
    const ZCDisenoTabla::Puntero diseno = (viejo ? viejo : nuevo)->GetPunteroDiseno();
    for (int i = 0; !cambiosDeCodigo.isEmpty() && i < diseno->NumeroCampos(); ++i) {
        const Campo& campo = diseno->GetCampo(i);
        if (campo.enlace != cpMaestro)
            continue;
        // Who follows a master's new code gives what he gave with it, though nobody finds it by that code yet.
        if (antes && ahora && SigueConSuMaestro(*nuevo, i)) {
            ahora->InitFichaMaestroExterna(campo.id, antes->TicarMaestro(campo.id));
            continue;
        }
        // Nor does who comes to that master just now.
        for (ZCFicha* ficha : {antes.get(), ahora.get()}) {
            const zdir suyo = ficha ? MaestroConOtroCodigo(*ficha->GetRegistro(), i) : 0;
            std::unique_ptr<ZCFicha> maestro = suyo ? CreaFicha(campo.tablaEnlazada) : nullptr;
            if (!maestro || !maestro->Leer(suyo))
                continue;
            ficha->InitFichaMaestroExterna(campo.id, maestro.get());
            conOtroCodigo[{ficha, i}] = std::move(maestro);
        }
    }
    // A tank without a sign may be reached by several updates, of which one takes and another gives.
    std::map<std::pair<const ZCMapObjeto*, zdir>, SumasDeMaestro> sumasDe;
    for (int a = 0; a < n; ++a) {
        const ZCMapObjeto* actualizacion = GetActualizacion(GetTabla(), a);
        const int i = diseno->PosicionCampo(GetCampoEnlazadoActualizacion(actualizacion));
        if (i < 0 || (diseno->GetCampo(i).enlace != cpMaestro && diseno->GetCampo(i).enlace != cpIndirectoReal))
            continue;
        // Who follows a master's new code stays with it, and finds it by the old one.
        const bool sigue = antes && ahora && SigueConSuMaestro(*nuevo, i);
        const ZCIdentificadorPrimario enlace = diseno->GetCampo(i).id;
        const bool otro = antes && ahora && !sigue && CambiaMaestro(*nuevo, i);
        if (antes && ahora && !otro && !CambiaActualizacion(actualizacion, *nuevo))
            continue;
        // A master that stays is read and written once, with both contributions.
        const auto actualiza = [&](ZCFicha* quita, ZCFicha* pone) {
            if ((!quita || NadaAporta(actualizacion, *quita)) && (!pone || NadaAporta(actualizacion, *pone)))
                return true;
            ZCFicha& busca = *(pone && !sigue ? pone : quita);
            ZCFicha* maestro = busca.LockTicarMaestro(enlace, trn);
            if (conOtroCodigo.count({&busca, i})) // other updates may have written in it
                maestro->LockLeer(maestro->GetRegistro()->GetDir(), trn);
            // Without a code field there is no telling which record it is.
            if (!maestro || !maestro->GetRegistro() || !maestro->GetRegistro()->GetDir()) {
                const Campo& campo = diseno->GetCampo(i);
                QByteArray clave;
                busca.GetCampoBuffer(i, clave);
                if (campo.enlace == cpIndirectoReal && !busca.IsEmpty(i))
                    CompruebaClaveLibre(campo.tablaEnlazada, campo.indice, clave);
                return true;
            }
            SumasDeMaestro& sumas = sumasDe[{maestro->GetTabla(), maestro->GetRegistro()->GetDir()}];
            sumas.solas = sigue;
            bool cambiado = false;
            if ((quita && !ActualizaCampos(actualizacion, true, *quita, *maestro, sumas, cambiado)) ||
                (pone && !ActualizaCampos(actualizacion, false, *pone, *maestro, sumas, cambiado)) ||
                !CabenLasSumas(sumas, *maestro->GetRegistro())) {
                (nuevo ? nuevo : viejo)->SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
                return false;
            }
            if (!cambiado || !maestro->GetRegistro()->HaCambiado() || maestro->Modificar(trn))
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

bool ZCTablaRegistros::SumaPorClave(unsigned int trn, const ZCMapObjeto* actualizacion, const QByteArray& clave,
                                    bool deshacer, ZCFicha& maestro, SumasDeMaestro& sumas, bool recorre)
{
    const std::unique_ptr<ZCFicha> creada = CreaFicha(actualizacion->GetObjetoPadre()->GetFullID());
    auto* ficha = qobject_cast<ZCFichaEnlaces*>(creada.get());
    if (!ficha)
        return true;
    const ZCDisenoTabla::Puntero diseno = ficha->GetRegistro()->GetPunteroDiseno();
    const int i = diseno->PosicionCampo(GetCampoEnlazadoActualizacion(actualizacion));
    const QByteArray enlace = clave.leftJustified(diseno->GetCampo(i).longitud, '\0', true);
    const ZCDisenoIndice* porEnlace = nullptr;
    const ZCDisenoIndice* todas = nullptr;
    for (int k = 0; k < diseno->NumeroIndices(); ++k) {
        const ZCDisenoIndice* indice = diseno->BuscaIndice(k);
        if (!indice->condicion.isEmpty() || indice->partes.isEmpty() || indice->EsDePalabras())
            continue;
        todas = todas ? todas : indice;
        if (indice->partes.constFirst().campo == i && indice->partes.constFirst().directa)
            porEnlace = indice;
    }
    ZCTabladir lista;
    if (porEnlace) {
        CompruebaClaveLibre(diseno->GetTabla()->GetFullID(), porEnlace->id, enlace);
        ficha->BusTdParte(porEnlace->id, enlace, lista);
    } else if (todas && recorre)
        ficha->BusTdParte(todas->id, {}, lista);
    for (unsigned int n = 0; n < lista.count(); ++n) {
        QByteArray suyo;
        if (!porEnlace && (!ficha->Leer(lista.at(n)) || (ficha->GetCampoBuffer(i, suyo), suyo != enlace)))
            continue;
        if (!ficha->LockLeer(lista.at(n), trn))
            continue;
        ficha->InitFichaMaestroExterna(diseno->GetCampo(i).id, &maestro); // formulas may read it
        bool cambiado = false;
        if (!ActualizaCampos(actualizacion, deshacer, *ficha, maestro, sumas, cambiado))
            return false;
    }
    return true;
}

bool ZCTablaRegistros::SumaPorClaves(unsigned int trn, ZCRegistro* antes, ZCRegistro& nuevo)
{
    const auto clave = [](ZCRegistro* registro, int k) {
        const QByteArray bytes =
            registro && registro->CumpleCondicionParaIndexar(k, false) && registro->CalcularClaves(k)
                ? registro->GetKeydirArray(k)->GetClave(0)
                : QByteArray();
        return bytes.count('\0') == bytes.size() ? QByteArray() : bytes; // an empty link leads nowhere
    };
    std::unique_ptr<ZCFicha> maestro;
    SumasDeMaestro sumas;
    bool bien = true;
    for (const AportePorClave& aporte : GetAportesPorClave(GetTabla())) {
        const int k = nuevo.GetDiseno().PosicionIndice(aporte.indice);
        if (k < 0 || nuevo.GetDiseno().BuscaIndice(k)->tipo != tiClaveUnica)
            continue;
        const QByteArray vieja = clave(antes, k), nueva = clave(&nuevo, k);
        if (vieja == nueva)
            continue;
        if (!maestro && !(maestro = CreaFichaDe(nuevo)))
            return true;
        bien = bien &&
               (vieja.isEmpty() || SumaPorClave(trn, aporte.actualizacion, vieja, true, *maestro, sumas, true)) &&
               (nueva.isEmpty() ||
                SumaPorClave(trn, aporte.actualizacion, nueva, false, *maestro, sumas, antes != nullptr));
    }
    if (bien && CabenLasSumas(sumas, nuevo))
        return true;
    nuevo.SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
    return false;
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

quint16 ZCTablaRegistros::BorraExtensiones(unsigned int trn, ZCRegistro& registro, bool actualizaMaestros)
{
    const std::unique_ptr<ZCFicha> ficha = CreaFichaDe(registro);
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; ficha && i < diseno.NumeroCampos(); ++i) {
        const Campo& campo = diseno.GetCampo(i);
        ZCFicha* suya = campo.enlace == cpMaestroExtension ? ficha->LockTicarMaestro(campo.id, trn) : nullptr;
        if (suya && !(actualizaMaestros ? suya->Eliminar(trn) : suya->EliminarSinDesactualizar(trn))) {
            const quint16 error = suya->GetRegistro()->GetError();
            return error ? error : quint16(ErrorZatp::errorFichaTieneHistoricos);
        }
    }
    return 0;
}

/// The parents in the code of a record that extends another one follow that one, with the whole code.
static bool EsCodigoDeExtension(const ZCDisenoTabla& diseno, int i)
{
    const int codigo = diseno.GetCampoCodigo();
    return codigo >= 0 && GetTipoTabla(diseno.GetTabla()) == ttExtension &&
           diseno.GetCampo(codigo).ascendientes.contains(i);
}

bool ZCTablaRegistros::SiguenAlCodigo(unsigned int trn, ZCRegistro& viejo, ZCRegistro& nuevo)
{
    const QByteArray antes = ClaveDelCodigo(viejo), ahora = ClaveDelCodigo(nuevo);
    std::vector<std::unique_ptr<QScopedValueRollback<bool>>> dosClaves;
    // Each code that begins with the old one gets an entry for what it is about to be.
    const auto adelanta = [&](const ZCTablaRegistros* tabla) {
        const ZCDisenoTabla::Puntero diseno = tabla->GetDiseno();
        const int k = diseno->GetIndiceCodigo();
        ZCIndiceOrdenado* codigos = tabla->GetEntradas(k);
        const int partes = GetDiseno()->BuscaIndice(GetDiseno()->GetIndiceCodigo())->partes.size();
        if (!codigos || diseno->BuscaIndice(k)->LongitudPartes(partes) != antes.size())
            return;
        const int longitud = diseno->BuscaIndice(k)->longitud;
        QVector<QPair<QByteArray, zdir>> nuevas;
        codigos->Recorre(antes.leftJustified(longitud, '\0'), antes.leftJustified(longitud, '\xFF'),
                         [&](const char* clave, zdir n) {
                             nuevas.append({ahora + QByteArray(clave, longitud).mid(antes.size()), n});
                             return true;
                         });
        dosClaves.push_back(std::make_unique<QScopedValueRollback<bool>>(codigos->dosClaves, true));
        for (const auto& [clave, n] : qAsConst(nuevas))
            codigos->Inserta(clave, n);
    };
    if (antes.isEmpty() || ahora.isEmpty() || antes == ahora)
        return ActualizaHistoricos(trn, viejo, nuevo);
    adelanta(this);
    QList<const ZCMapObjeto*> plurales;
    GetTabla()->GetObjetos(moHistorico, plurales);
    for (const ZCMapObjeto* plural : qAsConst(plurales)) {
        const ZCTablaRegistros* otra = EsHistoricoHeredado(plural) ? nullptr : TablaDe(GetIDTablaHistorico(plural));
        if (otra && otra->GetDiseno()->EsSubmaestro() &&
            otra->GetDiseno()->PosicionIndice(GetIndiceHistorico(plural)) == otra->GetDiseno()->GetIndiceCodigo())
            adelanta(otra);
    }
    const bool bien = ActualizaHistoricos(trn, viejo, nuevo);
    GetEntradas(nuevo.GetDiseno().GetIndiceCodigo())->Quita(ahora, nuevo.GetDir()); // it is stored next
    return bien;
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
    const ZCIdentificadorRef tabla = GetTabla()->GetFullID();
    cambiosDeCodigo.append(
        {tabla, viejo.GetPunteroDiseno(), viejo.GetDir(), ClaveDelCodigo(viejo), ClaveDelCodigo(nuevo)});
    const auto fin = qScopeGuard([] { cambiosDeCodigo.removeLast(); });
    if (diseno.TieneExtensiones() && !ActualizaExtensiones(trn, *antes, nuevo))
        return false;
    // What the records of a plural say of this one: the codes of its parents, then its own.
    QVector<int> codigo =
        diseno.EsSubmaestro() ? diseno.GetCampo(diseno.GetCampoCodigo()).ascendientes : QVector<int>();
    codigo.append(diseno.GetCampoCodigo());
    const auto texto = [](const ZCRegistro& registro, int i) {
        QString valor;
        registro.GetCampo(i, valor);
        return valor;
    };
    // Once more for those that were left to another link: it may have no index by which they follow.
    for (int p = 0; p < 2 * plurales.size(); ++p) {
        const ZCMapObjeto* plural = plurales.at(p % plurales.size());
        const bool quedan = p >= plurales.size();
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
                apunta = apunta && (quedan || !SigueConOtroEnlace(*ficha, i));
                for (int c = 0; apunta && c < codigo.size(); ++c)
                    registro.SetCampo(enlace.at(c), texto(nuevo, codigo.at(c)));
                // A key that other links are made of has changed with it.
                for (int c = 0; apunta && c < codigo.size(); ++c)
                    for (const ZCDisenoTabla::Dependiente& d : suyo.GetCampo(enlace.at(c)).dependientes) {
                        QByteArray clave;
                        if (d.efectos & ZCDisenoTabla::calculaClave &&
                            ficha->CalcularCampoPunteroIndirecto(d.campo, clave))
                            registro.SetCampoFromBuffer(d.campo, clave);
                    }
            }
            if (ficha->GetRegistro()->HaCambiado() && !ficha->Modificar(trn)) {
                nuevo.SetError(registro.GetError());
                return false;
            }
        }
    }
    return true;
}
