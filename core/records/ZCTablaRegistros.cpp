#include "core/records/ZCTablaRegistros.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Indice.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/Mezcla.h"
#include "core/records/Traslado.h"
#include "core/records/ZCFicha.h"
#include "core/values/ErroresZatp.h"
#include "core/values/MotivoDeRegla.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScopeGuard>

#include <algorithm>

using Campo = ZCDisenoTabla::Campo;

/// One add, modification or delete: its triggers, and the record as it is stored at each moment.
class ZCTablaRegistros::Operacion
{
public:
    Operacion(ZCTablaRegistros& tabla, unsigned int trn, const ZCRegistro& almacenado)
        : m_tabla(tabla), m_trn(trn), m_almacenado(almacenado.GetBuffer())
    {
    }

    bool Dispara(EMITipoTrigger tipo, ZCRegistro* registro)
    {
        const ZCMapObjeto* trigger = GetTriggerTabla(m_tabla.GetTabla(), tipo);
        if (trigger && !m_disparador)
            m_disparador = m_tabla.CreaDisparador(m_trn);
        return !trigger || !m_disparador || m_disparador->Ejecuta(trigger, registro);
    }

    void SetAlmacenado(const ZCRegistro& registro) { m_almacenado = registro.GetBuffer(); }
    bool Guarda(ZCRegistro& registro)
    {
        ZCRegistro viejo(m_tabla.GetDiseno());
        if (!m_tabla.LeeAlmacenado(registro.GetDir(), viejo))
            return false;
        // The old contents are gone once the new ones are stored.
        m_tabla.CargaObjetosIndexados(viejo);
        m_tabla.PonClavesContenido(registro, &viejo);
        if (!m_tabla.Almacena(registro))
            return false;
        m_tabla.CambiaClaves(&viejo, &registro);
        for (auto i = registro.GetIteratorCamposObjeto(); i.hasNext();)
            if (i.next().value()->IsModified())
                m_contenidos.append(i.key());
        registro.SetUnmodifiedAllCampoObjetos();
        SetAlmacenado(registro);
        return true;
    }

    /// Marks the contents that the operation has stored as modified again.
    void MarcaContenidos(ZCRegistro& registro) const
    {
        for (const ZCIdentificadorPrimario& campo : m_contenidos)
            if (ZCCampoObjeto* contenido = registro.GetCampoObjeto(campo))
                contenido->SetModified();
    }

    /// Stores what a trigger has changed in the record. What triggers and updates of masters have written in the stored
    /// one, each with a record of its own, stays and comes into this one.
    void GuardaCambios(ZCRegistro& registro)
    {
        const bool cambiado = registro.GetBuffer() != m_almacenado || registro.IsModifiedAlgunCampoObjeto();
        ZCRegistro ahora(m_tabla.GetDiseno());
        if (m_tabla.LeeAlmacenado(registro.GetDir(), ahora) && ahora.GetBuffer() != m_almacenado) {
            const QByteArray viejo = registro.GetOldBuffer();
            registro.SetBufferOnlyVie(m_almacenado);
            MezclaCambios(registro, ahora);
            registro.SetBufferOnlyVie(viejo);
            SetAlmacenado(ahora);
        }
        if (cambiado)
            Guarda(registro);
    }

private:
    const MotivoDeRegla::Cambio m_cambio;
    ZCTablaRegistros& m_tabla;
    unsigned int m_trn;
    QByteArray m_almacenado; ///< as this operation knows it
    QVector<ZCIdentificadorPrimario> m_contenidos;
    std::unique_ptr<Disparador> m_disparador;
};

/// The caller's record is as it was before it was stored.
static bool Rehusa(ZCRegistro& registro, const ZCRegistro& pedido, quint16 error)
{
    registro = pedido;
    registro.SetError(error);
    return false;
}

bool ZCTablaRegistros::AgregarRegistro(unsigned int trn, ZCRegistro* registro)
{
    Operacion operacion(*this, trn, ZCRegistro(GetDiseno()));
    if (!operacion.Dispara(trgAltaAnterior, registro)) {
        registro->SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
        return false;
    }
    if (!CompruebaMaestros(*registro, true))
        return false;
    const bool bien = ResuelveCodigoNuevo(*registro);
    // A new record has no key yet that would be its own.
    const zdir anterior = registro->GetDir();
    registro->SetDir(0);
    const quint16 repetida = ErrorClaveRepetida(*registro, nullptr);
    if (repetida == ErrorZatp::errorKeyYaExiste || (repetida && bien))
        registro->SetError(repetida);
    ZCRegistro pedido(*registro);
    pedido.SetDir(anterior);
    zdir n = 0;
    if (bien && !repetida && SumaPorClaves(trn, nullptr, *registro)) {
        PonClavesContenido(*registro, nullptr);
        n = AlmacenaNuevo(*registro);
    }
    if (!n)
        return Rehusa(*registro, pedido, registro->GetError());
    registro->SetDir(n);
    registro->IgualaBuffers();
    registro->SetUnmodifiedAllCampoObjetos();
    CambiaClaves(nullptr, registro);
    operacion.SetAlmacenado(*registro);
    operacion.Dispara(trgAltaInterno, registro);
    ZCRegistro propio(*registro); // of what others write in it they tell its masters
    operacion.GuardaCambios(*registro);
    if (!ActualizaMaestros(trn, nullptr, &propio))
        return Rehusa(*registro, pedido, propio.GetError());
    operacion.GuardaCambios(*registro);
    operacion.Dispara(trgAltaPosterior, registro);
    operacion.GuardaCambios(*registro);
    registro->IgualaBuffers();
    return true;
}

bool ZCTablaRegistros::ModificarRegistro(unsigned int trn, ZCRegistro* registro, bool bloqueado)
{
    ZCRegistro antes(registro->GetPunteroDiseno());
    const auto mezcla = [&] {
        if (!LeeAlmacenado(registro->GetDir(), antes))
            return false;
        antes.IgualaBuffers();
        if (!bloqueado && !CamposQueChocan(*registro, antes).isEmpty())
            return false;
        MezclaCambios(*registro, antes);
        return true;
    };
    if (!registro->GetDir() || !mezcla()) {
        registro->SetError(antes.GetDir() ? ErrorZatp::errorFichaColisionCampo : ErrorZatp::errorFichaInexistente);
        return false;
    }
    bloqueado = true; // what others write from here on is set off by this change
    Operacion operacion(*this, trn, antes);
    if (!operacion.Dispara(trgModificacionAnterior, registro)) {
        registro->SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
        return false;
    }
    if (GetTriggerTabla(GetTabla(), trgModificacionAnterior))
        mezcla();
    if (!CompruebaMaestros(*registro, false))
        return false;
    const ZCDisenoTabla& diseno = registro->GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    const bool otroPadre = codigo >= 0 && CambiaAscendiente(*registro);
    const bool otroCodigo = otroPadre || (codigo >= 0 && registro->HaCambiadoValor(codigo));
    bool bien = true;
    if (otroCodigo) {
        const bool correcto = EsCodigoCorrecto(*registro);
        const zdir otro = correcto ? BuscaCodigo(*registro) : 0;
        bien = correcto && (!otro || otro == registro->GetDir());
        if (otroPadre && diseno.EsSubmaestro()) {
            bien = PonCodigoSubmaestro(*registro);
        } else if (!bien) {
            registro->SetError(correcto ? ErrorZatp::errorCodigoYaExiste : ErrorZatp::errorCodigoNoValido);
        }
    }
    const quint16 repetida = ErrorClaveRepetida(*registro, &antes);
    if (repetida == ErrorZatp::errorKeyYaExiste || (repetida && bien))
        registro->SetError(repetida);
    if (repetida || !bien)
        return false;
    const ZCRegistro pedido(*registro);
    Traslado traslado(*this, trn, *registro);
    if (otroCodigo && !traslado.Busca())
        return Rehusa(*registro, pedido, registro->GetError());
    // The masters lose what the old contents gave them, which are gone by then.
    for (auto i = registro->GetIteratorCamposObjeto(); i.hasNext() && NumeroActualizaciones(GetTabla());)
        if (i.next().value()->IsModified() && !antes.GetCampoObjeto(i.key()))
            CargaObjeto(antes, i.key());
    if (!SumaPorClaves(trn, &antes, *registro))
        return Rehusa(*registro, pedido, registro->GetError());
    if (!operacion.Guarda(*registro))
        return false;
    if (!traslado.Guarda())
        return Rehusa(*registro, pedido, registro->GetError());
    operacion.Dispara(trgModificacionInterno, registro);
    ZCRegistro propio(*registro); // of what others write in it they tell its masters
    operacion.GuardaCambios(*registro);
    operacion.MarcaContenidos(propio);
    if (!ActualizaMaestros(trn, &antes, &propio, &traslado))
        return Rehusa(*registro, pedido, propio.GetError());
    if (!traslado.Suma() || !traslado.Dispara())
        return Rehusa(*registro, pedido, registro->GetError());
    operacion.GuardaCambios(*registro);
    operacion.Dispara(trgModificacionPosterior, registro);
    operacion.GuardaCambios(*registro);
    registro->IgualaBuffers();
    return true;
}

bool ZCTablaRegistros::BorrarRegistro(unsigned int trn, ZCRegistro* registro, bool actualizaMaestros)
{
    const zdir n = registro->GetDir();
    if (m_borrandose.contains(n))
        return true;
    m_borrandose.append(n);
    const auto fin = qScopeGuard([this] { m_borrandose.removeLast(); });
    ZCRegistro antes(*registro);
    if (!n || !LeeAlmacenado(n, antes)) { // its masters have lost already what it gave them
        registro->SetError(ErrorZatp::errorFichaInexistente);
        return false;
    }
    Operacion operacion(*this, trn, *registro);
    if (!operacion.Dispara(trgBajaAnterior, registro)) {
        registro->SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
        return false;
    }
    LeeAlmacenado(n, antes);
    if (TieneFichasEnHistoricos(antes)) {
        registro->SetError(ErrorZatp::errorFichaTieneHistoricos);
        return false;
    }
    if (GetDiseno()->TieneExtensiones()) {
        if (const quint16 error = BorraExtensiones(trn, antes, actualizaMaestros)) {
            registro->SetError(error);
            return false;
        }
        LeeAlmacenado(n, antes); // they may have taken something from its totals
    }
    CompruebaDetalles(antes);
    CambiaClaves(&antes, nullptr);
    if (!Elimina(n))
        return false;
    operacion.Dispara(trgBajaInterno, registro);
    if (actualizaMaestros && !ActualizaMaestros(trn, &antes, nullptr)) {
        registro->SetError(antes.GetError());
        return false;
    }
    operacion.Dispara(trgBajaPosterior, registro);
    return true;
}

// Codes

bool ZCTablaRegistros::EsCodigoAutomatico() const
{
    const int codigo = GetDiseno()->GetCampoCodigo();
    return codigo >= 0 && GetModoGenerarClave(::GetCampo(GetTabla(), codigo)) != gclNo;
}

bool ZCTablaRegistros::EsCodigoCorrecto(const ZCRegistro& registro) const
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    if (codigo < 0 || registro.IsEmpty(codigo))
        return false;
    const QVector<int>& padres = diseno.GetCampo(codigo).ascendientes;
    return !diseno.EsSubmaestro() ||
           std::none_of(padres.cbegin(), padres.cend(), [&registro](int i) { return registro.IsEmpty(i); });
}

zdir ZCTablaRegistros::BuscaCodigo(ZCRegistro& registro, EPosicionClave posicion) const
{
    const int k = registro.GetDiseno().GetIndiceCodigo();
    const ZCIndiceOrdenado* entradas = k < 0 ? nullptr : GetEntradas(k);
    return entradas && registro.CalcularClaves(k) ? entradas->Busca(posicion, registro.GetKeydirArray(k)->GetClave(0))
                                                  : 0;
}

bool ZCTablaRegistros::ResuelveCodigoNuevo(ZCRegistro& registro)
{
    if (registro.GetDiseno().GetCampoCodigo() < 0)
        return true;
    const bool correcto = EsCodigoCorrecto(registro);
    if (correcto && !BuscaCodigo(registro))
        return true;
    if (EsCodigoAutomatico() && PonCodigoAutomatico(registro))
        return true;
    registro.SetError(correcto && !EsCodigoAutomatico() ? ErrorZatp::errorCodigoYaExiste
                                                        : ErrorZatp::errorCodigoNoValido);
    return false;
}

bool ZCTablaRegistros::PonCodigoAutomatico(ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    if (diseno.EsSubmaestro())
        return PonCodigoSubmaestro(registro);
    const ZCIndiceOrdenado* entradas = diseno.GetIndiceCodigo() < 0 ? nullptr : GetEntradas(diseno.GetIndiceCodigo());
    if (!entradas)
        return false;
    const ZCMapObjeto* campo = ::GetCampo(GetTabla(), codigo);
    if (GetModoGenerarClave(campo) == gclContador) {
        // Codes that people gave by hand may lie ahead of the counter.
        ZCDato valor;
        ZCDato antes;
        while (SiguienteContador(campo->Propiedad<ZCIdentificadorRef>(Campo_VariableContador), valor) &&
               valor != antes) {
            registro.SetCampo(codigo, valor);
            if (EsCodigoCorrecto(registro) && EsCodigoLibre(registro))
                return true;
            antes = valor;
        }
        return false;
    }
    QByteArray ultima;
    registro.ClearCampo(codigo);
    if (entradas->Busca(clUltima, {}, &ultima))
        registro.SetCampoFromBuffer(codigo, ultima);
    if (PonSiguienteLibre(registro))
        return true;
    AvisaDesbordado(nullptr);
    registro.ClearCampo(codigo);
    return false;
}

bool ZCTablaRegistros::PonCodigoSubmaestro(ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    const int k = diseno.GetIndiceCodigo();
    const ZCIndiceOrdenado* entradas = k < 0 ? nullptr : GetEntradas(k);
    if (!entradas)
        return false;
    int padres = 0;
    for (int i : diseno.GetCampo(codigo).ascendientes) {
        if (registro.IsEmpty(i))
            return false;
        padres += diseno.GetCampo(i).longitud;
    }
    if (!padres || !registro.CalcularClaves(k))
        return false;
    const QByteArray padre = registro.GetKeydirArray(k)->GetClave(0).left(padres);
    QByteArray ultima;
    entradas->Busca(clIgualOMenor, padre.leftJustified(diseno.BuscaIndice(k)->longitud, '\xFF'), &ultima);
    if (!ultima.startsWith(padre))
        return PonSiguienteLibre(registro);
    QByteArray antes;
    registro.GetCampoBuffer(codigo, antes);
    registro.SetCampoFromBuffer(codigo, ultima.mid(padres));
    if (PonSiguienteLibre(registro))
        return true;
    registro.SetCampoFromBuffer(codigo, antes);
    QString maestro;
    registro.GetCampo(diseno.GetCampo(codigo).ascendientes.constLast(), maestro);
    AvisaDesbordado(&maestro);
    return false;
}

bool ZCTablaRegistros::PonSiguienteLibre(ZCRegistro& registro) const
{
    const int codigo = registro.GetDiseno().GetCampoCodigo();
    QByteArray propio;
    registro.GetCampoBuffer(codigo, propio);
    const auto hay = [&](unsigned int pasos) {
        registro.SetCampoFromBuffer(codigo, propio);
        return registro.IncrementaCampo(codigo, pasos);
    };
    // A code given by hand need not sort as the automatic ones do, so that many of those may follow it: ever longer
    // steps lead past them, then halves back to their end.
    unsigned int ocupado = 0;
    unsigned int tope = 1;
    bool libre = false;
    const auto prueba = [&](unsigned int pasos) {
        const bool existe = hay(pasos);
        if (existe && !EsCodigoLibre(registro)) {
            ocupado = pasos;
            return false;
        }
        tope = pasos;
        libre = existe;
        return true;
    };
    while (!prueba(tope))
        tope = ocupado * 2;
    while (tope - ocupado > 1)
        prueba(ocupado + (tope - ocupado) / 2);
    if (libre)
        return hay(tope);
    registro.SetCampoFromBuffer(codigo, propio);
    return false;
}

bool ZCTablaRegistros::CambiaAscendiente(const ZCRegistro& registro) const
{
    const QVector<int>& padres = registro.GetDiseno().GetCampo(registro.GetDiseno().GetCampoCodigo()).ascendientes;
    return std::any_of(padres.cbegin(), padres.cend(), [&registro](int i) { return registro.HaCambiadoValor(i); });
}

bool ZCTablaRegistros::SiguienteContador(const ZCIdentificadorRef&, ZCDato&) { return false; }

void ZCTablaRegistros::AvisaDesbordado(const QString* maestro) const
{
    const QString tabla = GetTabla()->GetNombre();
    SendMensajeError(
        maestro ? QCoreApplication::translate("ZCRunTablaMemClient",
                                              "Código submaestro desbordado en tabla en memoria: Tabla=%1 Maestro=%2")
                      .arg(tabla, *maestro)
                : QCoreApplication::translate("ZCRunTablaMemClient", "Código desbordado en tabla en memoria: %1")
                      .arg(tabla),
        ZCGestorMensajes::Critico);
}

// Keys

bool ZCTablaRegistros::ExisteEnIndice(ZCRegistro& registro, int k) const
{
    const ZCDisenoIndice* indice = registro.GetDiseno().BuscaIndice(k);
    const ZCIndiceOrdenado* entradas = indice ? GetEntradas(k) : nullptr;
    if (!entradas || !registro.CalcularClaves(k))
        return false;
    const QByteArray clave = registro.GetKeydirArray(k)->GetClave(0);
    return indice->tipo == tiClaveUnica
               ? registro.CumpleCondicionParaIndexar(k, false) && entradas->Busca(clIgual, clave) != 0
               : Indice(k).HayParte(clave.left(clave.size() - 4));
}

bool ZCTablaRegistros::ExisteEnIndicesClaveUnica(ZCRegistro& registro, QList<ZCMapObjeto*>& indices) const
{
    const int antes = indices.size();
    for (int k = 0; k < registro.GetDiseno().NumeroIndices(); ++k)
        if (registro.GetDiseno().BuscaIndice(k)->tipo == tiClaveUnica && ExisteEnIndice(registro, k))
            indices.append(::GetIndice(GetTabla(), k));
    return indices.size() > antes;
}

quint16 ZCTablaRegistros::ErrorClaveRepetida(ZCRegistro& registro, ZCRegistro* antes, ClavesNuevas* nuevas) const
{
    quint16 error = 0;
    ZCRegistro completo(registro);
    CargaObjetosIndexados(completo);
    if (antes)
        CargaObjetosIndexados(*antes);
    for (int k = 0; k < registro.GetDiseno().NumeroIndices(); ++k) {
        const ZCIndiceOrdenado* entradas =
            registro.GetDiseno().BuscaIndice(k)->tipo == tiClaveUnica ? GetEntradas(k) : nullptr;
        if (!entradas || !completo.CumpleCondicionParaIndexar(k, false) || !completo.CalcularClaves(k))
            continue;
        const QByteArray clave = completo.GetKeydirArray(k)->GetClave(0);
        // Who met a condition when it was stored has the key already. By the day it may meet it only now, and enter.
        if (antes && antes->CumpleCondicionParaIndexar(k, false) && antes->CalcularClaves(k) &&
            antes->GetKeydirArray(k)->GetClave(0) == clave &&
            !BuscaLecturaAjena(GetTabla(), registro.GetDiseno().BuscaIndice(k)->condicion.GetCompilada(),
                               LecturaAjena::reloj)
                 .clase)
            continue;
        const zdir otro = entradas->Busca(clIgual, clave);
        const bool deDos = nuevas && nuevas->contains({k, clave});
        if (nuevas)
            nuevas->insert({k, clave});
        if (!deDos && (!otro || otro == registro.GetDir()))
            continue;
        if (k != registro.GetDiseno().GetIndiceCodigo())
            return ErrorZatp::errorKeyYaExiste;
        error = ErrorZatp::errorCodigoYaExiste;
    }
    return error;
}

void ZCTablaRegistros::CargaObjetosIndexados(ZCRegistro& registro) const
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int k = 0; registro.GetDir() && k < diseno.NumeroIndices(); ++k)
        for (const ZCDisenoParte& parte : diseno.BuscaIndice(k)->partes)
            if (parte.objeto && !registro.GetCampoObjeto(diseno.GetCampo(parte.campo).id))
                CargaObjeto(registro, diseno.GetCampo(parte.campo).id);
}

void ZCTablaRegistros::CambiaClaves(const ZCRegistro* viejo, const ZCRegistro* nuevo)
{
    const auto completa = [this](const ZCRegistro* registro) {
        auto completo = registro ? std::make_unique<ZCRegistro>(*registro) : nullptr;
        if (completo)
            CargaObjetosIndexados(*completo);
        return completo;
    };
    const auto antes = completa(viejo);
    const auto ahora = completa(nuevo);
    const ZCDisenoTabla::Puntero diseno = (viejo ? viejo : nuevo)->GetPunteroDiseno();
    for (int k = 0; k < diseno->NumeroIndices(); ++k) {
        ZCIndiceOrdenado* entradas = GetEntradas(k);
        if (!entradas)
            continue;
        const auto claves = [k](ZCRegistro* registro, bool siempre) {
            return registro && (siempre || registro->CumpleCondicionParaIndexar(k, false)) &&
                           registro->CalcularClaves(k)
                       ? *registro->GetKeydirArray(k)
                       : ZCKeydirArray(registro ? registro->GetKeydirArray(k)->GetTipo() : EMITipoIndice(0), 0);
        };
        // Whether the old record met a condition when it was stored, nobody knows: that may depend on the day.
        const bool condicion = !diseno->BuscaIndice(k)->condicion.isEmpty();
        ZCKeydirArray fuera = claves(antes.get(), condicion);
        ZCKeydirArray dentro = claves(ahora.get(), false);
        const ZCKeydirArray todas = dentro;
        if (fuera.count() && dentro.count())
            ZCKeydirArray::QuitaComunes(fuera, dentro);
        if (condicion) // one that is there already stays as it is
            dentro = todas;
        for (unsigned int i = 0; i < fuera.count(); ++i)
            entradas->Quita(fuera.GetClave(i), fuera.GetDir(i));
        for (unsigned int i = 0; i < dentro.count(); ++i)
            entradas->Inserta(dentro.GetClave(i), dentro.GetDir(i));
    }
}

void ZCTablaRegistros::RegeneraIndices(const std::function<bool(zdir n)>& sigue)
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    for (int k = 0; k < diseno->NumeroIndices(); ++k)
        if (ZCIndiceOrdenado* entradas = GetEntradas(k))
            entradas->Vacia();
    ZCTabladir todos;
    BusAll(todos);
    ZCRegistro registro(diseno);
    for (unsigned int i = 0; i < todos.count(); ++i) {
        if (LeeAlmacenado(todos.at(i), registro))
            CambiaClaves(nullptr, &registro);
        if (sigue && !sigue(todos.at(i)))
            return;
    }
}

QVector<QPair<zdir, zdir>> ZCTablaRegistros::BuscaRepetidas(int k, int cuantas, quint32& vacias) const
{
    vacias = 0;
    QVector<QPair<zdir, zdir>> repetidas;
    const ZCIndiceOrdenado* entradas = GetEntradas(k);
    ZCTabladir todos;
    BusAll(todos);
    ZCRegistro registro(GetDiseno());
    for (unsigned int i = 0; entradas && i < todos.count(); ++i) {
        if (!LeeAlmacenado(todos.at(i), registro))
            continue;
        CargaObjetosIndexados(registro);
        if (!registro.CumpleCondicionParaIndexar(k, false) || !registro.CalcularClaves(k))
            continue;
        const QByteArray clave = registro.GetKeydirArray(k)->GetClave(0);
        if (!clave.isEmpty() && clave.count('\0') == clave.size()) {
            ++vacias;
            continue;
        }
        const zdir otro = entradas->Busca(clIgual, clave);
        if (otro != todos.at(i) && repetidas.size() < cuantas)
            repetidas.append({todos.at(i), otro});
    }
    return repetidas;
}

// Contents

void ZCTablaRegistros::PonClavesContenido(ZCRegistro& registro, const ZCRegistro* almacenado)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const Campo& campo = diseno.GetCampo(i);
        if (campo.tipo != tcObjeto)
            continue;
        const ZCCampoObjeto* objeto = registro.GetCampoObjeto(campo.id);
        // A copy of another record takes along what nobody has looked at.
        if (!almacenado && !objeto && !registro.IsEmpty(i) && CargaObjeto(registro, campo.id))
            objeto = registro.GetCampoObjeto(campo.id);
        QString clave;
        if (almacenado && (!objeto || !objeto->IsModified())) {
            almacenado->GetCampo(i, clave);
        } else if (objeto && !objeto->IsEmpty()) {
            ZCCampoObjeto::CalculaPrefijo(objeto->GetTipo(), objeto->GetFormato(), clave);
            clave = NuevaClaveContenido(clave);
        }
        registro.SetCampo(i, clave);
    }
}
