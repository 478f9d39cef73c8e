#include "devgui/editors/undo/ZCUndoCommandMO.h"

#include "basegui/app/ZCView.h"
#include "core/model/Marcas.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

#include <QAction>
#include <QCoreApplication>
#include <QDataStream>
#include <QSet>

#include <algorithm>
#include <memory>

namespace {

QSet<ZCUndoCommandMO*>& PasosVivos()
{
    static QSet<ZCUndoCommandMO*> pasos;
    return pasos;
}

/// The state after one step is mostly that before the next: both then share one buffer.
struct UltimaFoto
{
    QByteArray datos;
    QByteArray comprimida;
};

QByteArray Fotografia(ZCMapObjeto* objeto)
{
    AseguraMarcas(objeto);
    static UltimaFoto ultima;
    QByteArray datos;
    datos.reserve(ultima.datos.size());
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto->SaveBinary(s);
    GuardaMarcas(s, objeto);
    if (s.status() != QDataStream::Ok)
        return QByteArray();
    if (datos != ultima.datos) {
        ultima = {datos, qCompress(datos, 1)};
        ultima.comprimida.squeeze(); // it still has the room of the whole
    }
    return ultima.comprimida;
}

std::unique_ptr<ZCMapObjeto> DeFotografia(EMITipoMapObjeto kind, const QByteArray& foto)
{
    QDataStream s(qUncompress(foto));
    s.setVersion(QDataStream::Qt_5_4);
    std::unique_ptr<ZCMapObjeto> copia(ZCMapObjeto::NuevoSuelto(kind));
    if (!copia || !copia->LoadBinary(s))
        return nullptr;
    LeeMarcas(s, copia.get());
    return copia;
}

QString TextoCambio(const ZCMapObjeto* objeto, int cambio, EMITipoMapObjeto kind)
{
    static const char* const textos[] = {
        QT_TRANSLATE_NOOP("QObject", "Crear %1"), QT_TRANSLATE_NOOP("QObject", "Modificar %1 %2"),
        QT_TRANSLATE_NOOP("QObject", "Borrar %1 %2"), QT_TRANSLATE_NOOP("QObject", "Pegar en %1 %2"),
        QT_TRANSLATE_NOOP("QObject", "Orden físico en %1 %2")};
    if (cambio < 0 || cambio > ZCUndoCommandMO::cambioOrdenFisico)
        return QString();
    const bool propio = kind == moNinguno;
    QString nombre;
    ZCMapObjeto::GetMapInfoNombreSingular(propio ? objeto->GetTipo() : kind, nombre);
    QString texto = QCoreApplication::translate("QObject", textos[cambio]);
    // Both at once: a name may hold what looks like a place for the other.
    return cambio == ZCUndoCommandMO::cambioCrear
               ? texto.arg(nombre)
               : texto.arg(nombre, propio ? objeto->GetIdentificador().GetTexto() : QString());
}

} // namespace

ZCUndoCommandMO::ZCUndoCommandMO(ZCMapObjeto* objeto, const QString& texto, QUndoCommand* parent)
    : ZCUndoCommand(texto, parent)
{
    Init(objeto, objeto);
}

ZCUndoCommandMO::ZCUndoCommandMO(ZCMapObjeto* objeto, const QAction* accion, QUndoCommand* parent)
    : ZCUndoCommandMO(objeto, accion->text(), parent)
{
}

ZCUndoCommandMO::ZCUndoCommandMO(ZCMapObjeto* objeto, int cambio, EMITipoMapObjeto kind, QUndoCommand* parent)
    : ZCUndoCommand(TextoCambio(objeto, cambio, kind), parent)
{
    const bool seVa = cambio == cambioBorrar && kind == moNinguno && objeto->GetObjetoPadre();
    Init(objeto, seVa ? objeto->GetObjetoPadre() : objeto);
}

ZCUndoCommandMO::~ZCUndoCommandMO() { PasosVivos().remove(this); }

void ZCUndoCommandMO::Init(ZCMapObjeto* objeto, ZCMapObjeto* cambia)
{
    PasosVivos().insert(this);
    m_editado = objeto;
    m_idAntes = m_idDespues = objeto->GetIdentificador();
    m_kindEditado = objeto->GetTipo();
    m_dueno = ObjetoSeguido(cambia->GetFirstObjetoAscendienteEditableMDI());
    OlvidaHistoria(GetDueno());
    m_antes = Fotografia(GetDueno());
    const ZCSubcaja* variables = GetVariablesFuera();
    m_habiaVariables = variables;
    if (variables)
        for (const ZCMapObjeto* variable : *variables)
            m_variablesAntes.insert(variable->GetIdentificador());
}

bool ZCUndoCommandMO::EstaEnFotos(const ZCMapObjeto* objeto) const
{
    return objeto->GetFirstObjetoAscendienteEditableMDI() == GetDueno();
}

/// The object's own pictures show it as it was called: an undo gives it that name back.
void ZCUndoCommandMO::OnRenombrando(const ZCMapObjeto* objeto, const QByteArray& viejo,
                                    const AvisosRenombre::Cambia& cambia)
{
    if (GetDueno() && objeto && EstaEnFotos(objeto))
        return;
    ZCMapObjeto* padre = GetDueno() ? GetDueno()->GetObjetoPadre() : nullptr;
    for (QByteArray* foto : {&m_antes, &m_despues}) {
        QByteArray datos = foto->isEmpty() ? QByteArray() : qUncompress(*foto);
        if (Renombra(datos, {m_dueno.GetTipo()}, padre, viejo, cambia))
            *foto = qCompress(datos, 1);
    }
}

bool ZCUndoCommandMO::HayPasoAbierto(const ZCMapObjeto* objeto)
{
    for (QUndoCommand* abierto : ZCUndoStacker::GetAbiertos()) {
        const auto* paso = dynamic_cast<ZCUndoCommandMO*>(abierto);
        const ZCMapObjeto* dueno = paso ? paso->GetDueno() : nullptr;
        if (dueno && (objeto == dueno || objeto->EsDescendienteDe(dueno)))
            return true;
    }
    return false;
}

void ZCUndoCommandMO::Caduca(const QList<const ZCMapObjeto*>& objetos, const ZCMapObjeto* salvo)
{
    QSet<const ZCMapObjeto*> cambian;
    for (const ZCMapObjeto* objeto : objetos)
        for (; objeto; objeto = objeto->GetObjetoPadre())
            cambian.insert(objeto);
    cambian.remove(salvo);
    for (ZCUndoCommandMO* paso : qAsConst(PasosVivos()))
        if (const ZCMapObjeto* dueno = paso->GetDueno())
            if (cambian.contains(dueno))
                paso->setObsolete(true);
}

void ZCUndoCommandMO::Caduca(const ZCMapObjeto* dueno, const QUndoStack* pila)
{
    for (ZCUndoCommandMO* paso : qAsConst(PasosVivos()))
        if (pila && paso->GetPila() == pila && paso->GetDueno() == dueno)
            paso->setObsolete(true);
}

bool ZCUndoCommandMO::HaCambiadoAlgo() const
{
    ZCMapObjeto* dueno = GetDueno();
    if (!dueno || m_antes.isEmpty())
        return true;
    m_comprobada = Fotografia(dueno);
    return m_comprobada != m_antes;
}

void ZCUndoCommandMO::FotografiaDespues()
{
    if (!GetDueno()) {
        setObsolete(true);
        return;
    }
    if (m_editado)
        m_idDespues = m_editado->GetIdentificador();
    m_despues = m_comprobada.isEmpty() ? Fotografia(GetDueno()) : m_comprobada;
    m_comprobada.clear();
    if (const ZCSubcaja* variables = GetVariablesFuera())
        for (ZCMapObjeto* variable : *variables)
            if (!m_variablesAntes.contains(variable->GetIdentificador()))
                m_variablesNuevas.append(Fotografia(variable));
    m_variablesAntes.clear();
}

/// Gives the picture what its sub-objects with a window of their own hold by now.
static void ConservaAjenos(const ZCMapObjeto* vivo, ZCMapObjeto* copia, QList<const ZCMapObjeto*>& conservados)
{
    for (const EMITipoMapObjeto kind : copia->GetTiposSubcajas()) {
        const ZCSubcaja subcaja = *copia->GetSubcaja(kind);
        for (ZCMapObjeto* sub : subcaja) {
            const ZCMapObjeto* suyo = vivo->GetObjeto(kind, sub->GetIdentificador());
            if (suyo && sub->EsSubObjetoVIP()) {
                sub->SetIgualA_Especial(*suyo);
                conservados.append(suyo);
            } else if (suyo) {
                ConservaAjenos(suyo, sub, conservados);
            }
        }
    }
}

/// An instruction written since may have declared one of the owner's variables. `antes` is the owner before the change
/// that is made again: what that takes away goes.
static void ConservaVariables(const ZCMapObjeto* vivo, ZCMapObjeto* copia, const ZCMapObjeto* antes,
                              const QList<const ZCMapObjeto*>& conservados)
{
    const ZCSubcaja* variables = conservados.isEmpty() ? nullptr : vivo->GetSubcaja(moVariable);
    for (const ZCMapObjeto* variable : variables ? *variables : ZCSubcaja())
        if (!copia->GetObjeto(moVariable, variable->GetIdentificador()) &&
            !(antes && antes->GetObjeto(moVariable, variable->GetIdentificador())) &&
            std::any_of(conservados.cbegin(), conservados.cend(),
                        [variable](const ZCMapObjeto* suyo) { return suyo->UsasElObjeto(variable); }))
            copia->NewObjeto(moVariable)->SetIgualA_Especial(*variable);
}

ZCUndoCommand::EResultado ZCUndoCommandMO::Restaura(bool antes)
{
    const QPointer<ZCMapObjeto> dueno = GetDueno();
    const auto copia = dueno ? DeFotografia(dueno->GetTipo(), antes ? m_antes : m_despues) : nullptr;
    if (!copia)
        return resultadoCaducado;
    if (!SePuedeEditar(dueno, true) || !SePuedenRenombrar(dueno, copia.get()))
        return resultadoRechazado;
    const auto previo = antes ? nullptr : DeFotografia(dueno->GetTipo(), m_antes);
    // What it has become since comes back with the next turn.
    (antes ? m_despues : m_antes) = Fotografia(dueno);
    ZCView::NotificaVistas(nullptr, NotificacionPreRecargaObjeto, dueno.data(), nullptr, nullptr, nullptr, nullptr,
                           nullptr);
    if (dueno) {
        if (!antes)
            PonVariables();
        CompruebaCambioIdsSubojetos(dueno, copia.get());
        QList<const ZCMapObjeto*> conservados;
        ConservaAjenos(dueno, copia.get(), conservados);
        ConservaVariables(dueno, copia.get(), previo.get(), conservados);
        *dueno = *copia;
        if (antes)
            QuitaVariables();
    }
    Restaurado();
    int kind = m_kindEditado;
    ZCView::NotificaVistas(nullptr, NotificacionRecargaObjeto, dueno.data(), antes ? &m_idAntes : &m_idDespues, &kind,
                           nullptr, nullptr, nullptr);
    return resultadoHecho;
}

// An instruction declares a local variable by naming it, and a table has those of its triggers

const ZCSubcaja* ZCUndoCommandMO::GetVariablesFuera() const
{
    return GetDueno() != GetDueno()->GetObjetoPrincipal() ? GetDueno()->GetVariablesLocales() : nullptr;
}

void ZCUndoCommandMO::PonVariables() const
{
    ZCMapObjeto* principal = GetDueno()->GetObjetoPrincipal();
    for (const QByteArray& foto : m_variablesNuevas) {
        const auto copia = DeFotografia(moVariable, foto);
        if (!copia || principal->GetObjeto(moVariable, copia->GetIdentificador()))
            continue;
        if (ZCMapObjeto* variable = principal->NewObjeto(moVariable)) {
            variable->SetIgualA_Especial(*copia); // nothing names it yet
            ZCView::NotificaVistas(nullptr, NotificacionInsertado, variable, nullptr, nullptr, nullptr, nullptr,
                                   nullptr);
        }
    }
}

void ZCUndoCommandMO::QuitaVariables() const
{
    ZCMapObjeto* principal = GetDueno()->GetObjetoPrincipal();
    for (const QByteArray& foto : m_variablesNuevas) {
        const auto copia = DeFotografia(moVariable, foto);
        ZCMapObjeto* variable = copia ? principal->GetObjeto(moVariable, copia->GetIdentificador()) : nullptr;
        QList<ZCIdentificadorTotalConUsos> usos;
        if (variable)
            GetEstibador()->GetObjetosQueLoUsan(variable, usos);
        if (!variable || !usos.isEmpty())
            continue; // somebody else uses it by now
        principal->DeleteObjeto(variable);
        if (!m_habiaVariables && principal->GetNumeroObjetos(moVariable) == 0)
            principal->DeleteAllObjetos(moVariable); // also the empty folder
        ZCView::NotificaVistas(nullptr, NotificacionBorrado, principal, nullptr, nullptr, nullptr, nullptr, nullptr);
    }
}

// Identifiers that come back are carried into all references

namespace {

/// The sub-object of a kind that has another identifier in the picture, with that one. Null when there is none.
ZCMapObjeto* SubobjetoRenombrado(const ZCMapObjeto* vivo, const ZCMapObjeto* copia, EMITipoMapObjeto kind,
                                 ZCIdentificadorPrimario& id)
{
    const ZCSubcaja* vivos = vivo->GetSubcaja(kind);
    const ZCSubcaja* copias = copia->GetSubcaja(kind);
    if (!vivos || !copias)
        return nullptr;
    const auto propio = [](const ZCMapObjeto* objeto) { return !objeto->EsObjetoAuto(); };
    // What the system derives is in no picture.
    if (std::count_if(vivos->begin(), vivos->end(), propio) != std::count_if(copias->begin(), copias->end(), propio))
        return nullptr;
    const auto sobra = [&propio](const ZCSubcaja& unos, const ZCSubcaja& otros) {
        for (ZCMapObjeto* objeto : unos)
            if (propio(objeto) && !otros.contains(objeto->GetIdentificador()))
                return objeto;
        return static_cast<ZCMapObjeto*>(nullptr);
    };
    ZCMapObjeto* renombrado = sobra(*vivos, *copias);
    const ZCMapObjeto* nuevo = renombrado ? sobra(*copias, *vivos) : nullptr;
    if (!nuevo)
        return nullptr;
    id = nuevo->GetIdentificador();
    return renombrado;
}

template<class F>
bool CadaRenombrado(ZCMapObjeto* vivo, const ZCMapObjeto* copia, F f)
{
    for (int i = 0; i < copia->GetNumeroTiposSubObjetos(); ++i) {
        const EMITipoMapObjeto kind = copia->GetTipoSubObjeto(i);
        ZCIdentificadorPrimario id;
        ZCMapObjeto* renombrado = SubobjetoRenombrado(vivo, copia, kind, id);
        if (renombrado && !f(renombrado, id))
            return false;
        if (const ZCSubcaja* copias = copia->GetSubcaja(kind))
            for (const ZCMapObjeto* sub : *copias)
                if (ZCMapObjeto* suyo = vivo->GetObjeto(kind, sub->GetIdentificador()))
                    if (!CadaRenombrado(suyo, sub, f))
                        return false;
    }
    return true;
}

} // namespace

bool ZCUndoCommandMO::SePuedenRenombrar(ZCMapObjeto* vivo, const ZCMapObjeto* copia)
{
    if (vivo->GetIdentificador() != copia->GetIdentificador() && !SePuedeRenombrar(vivo))
        return false;
    return CadaRenombrado(vivo, copia, [](const ZCMapObjeto* objeto, const auto&) { return SePuedeRenombrar(objeto); });
}

void ZCUndoCommandMO::CompruebaCambioIdsSubojetos(ZCMapObjeto* vivo, const ZCMapObjeto* copia)
{
    CadaRenombrado(vivo, copia, [](ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id) {
        objeto->SetIdentificador(id, true);
        return true;
    });
}
