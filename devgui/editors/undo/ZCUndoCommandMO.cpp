/*
 * Undoes and redoes changes to an object by means of compressed pictures of its nearest ancestor
 * that has a window, the owner. The constructor takes the first picture and so must run before the
 * change; the push takes the second. Restaura unpacks one of them into a loose copy, gives old
 * names back, puts into the copy what sub-objects with their own window hold by now, and assigns
 * it to the living owner. Living objects and parts of pictures are matched by number, not by name
 * or address. Local variables that the change has declared outside of the owner have pictures of
 * their own.
 */
#include "devgui/editors/undo/ZCUndoCommandMO.h"

#include "basegui/app/ZCView.h"
#include "core/model/Marcas.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

#include <QAction>
#include <QCoreApplication>
#include <QDataStream>
#include <QHash>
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
    // The marks must be there before they are written: by their numbers the parts of a picture are
    // matched with living objects later.
    AseguraMarcas(objeto);
    static UltimaFoto ultima;
    QByteArray datos;
    datos.reserve(ultima.datos.size());
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto->SaveBinary(s);
    GuardaMarcas(s, objeto);
    // An empty array stands for a picture that could not be taken; HaCambiadoAlgo and
    // OnRenombrando test for it.
    if (s.status() != QDataStream::Ok)
        return QByteArray();
    // If the object is the same after step 1 and before step 2, both steps get the same implicitly
    // shared buffer. OnRenombrando relies on that when it looks pictures up by address.
    if (datos != ultima.datos) {
        ultima = {datos, qCompress(datos, 1)};
        ultima.comprimida.squeeze(); // it still has the room of the whole
    }
    return ultima.comprimida;
}

/// What becomes of a picture while something gets another name. Neighbouring steps share theirs.
struct FotoVista
{
    // `antes` also keeps the old buffer alive. Otherwise its address, which is the key, could be
    // given to another picture while the table is in use.
    QByteArray antes, despues;
};

QHash<const char*, FotoVista>& FotosVistas()
{
    static QHash<const char*, FotoVista> vistas;
    return vistas;
}

// Reads in the order in which Fotografia writes: first the object, then its marks. Null when the
// kind cannot be made or the picture cannot be loaded.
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
    // With moNinguno the text is about the object itself and gives its identifier. With another
    // kind, such as moVariable, it names only that kind and the second place stays empty.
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
    // An object that is deleted cannot hold its own undo, so the picture is taken from its
    // parent's side. A main object has no parent and stands for itself.
    const bool seVa = cambio == cambioBorrar && kind == moNinguno && objeto->GetObjetoPadre();
    Init(objeto, seVa ? objeto->GetObjetoPadre() : objeto);
}

ZCUndoCommandMO::~ZCUndoCommandMO() { PasosVivos().remove(this); }

void ZCUndoCommandMO::Init(ZCMapObjeto* objeto, ZCMapObjeto* cambia)
{
    // Behind the connection of the base, by which all steps have looked at theirs.
    static const QMetaObject::Connection vistas =
        QObject::connect(GetAvisosRenombre(), &AvisosRenombre::renombrando, [] { FotosVistas().clear(); });
    PasosVivos().insert(this);
    m_editado = ObjetoSeguido(objeto);
    m_idAntes = m_idDespues = objeto->GetIdentificador();
    m_dueno = ObjetoSeguido(cambia->GetFirstObjetoAscendienteEditableMDI());
    OlvidaHistoria(GetDueno());
    m_antes = Fotografia(GetDueno());
    // Only the numbers are kept; FotografiaDespues tells by them which variables are new.
    // m_habiaVariables remembers whether there was a folder at all, which QuitaVariables needs.
    const ZCSubcaja* variables = GetVariablesFuera();
    m_habiaVariables = variables;
    if (variables)
        for (const ZCMapObjeto* variable : *variables)
            m_variablesAntes.insert(GetMatricula(variable));
}

bool ZCUndoCommandMO::EstaEnFotos(const ZCMapObjeto* objeto) const
{
    // A part below a sub-object with its own window does not count: Restaura keeps what that one
    // holds now.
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
        if (foto->isEmpty())
            continue;
        // A buffer that two steps share is unpacked and rewritten once. The second step finds
        // `antes` filled and takes `despues`, so that both share one buffer again.
        FotoVista& vista = FotosVistas()[foto->constData()];
        if (vista.antes.isEmpty()) {
            // Until a rename succeeds the result is the picture itself, so one that does not
            // mention the name is not unpacked again either.
            vista = {*foto, *foto};
            QByteArray datos = qUncompress(*foto);
            if (Renombra(datos, {m_dueno.GetTipo()}, padre, viejo, cambia))
                vista.despues = qCompress(datos, 1);
        }
        *foto = vista.despues;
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
    // A change within an object also changes what the pictures of its ancestors show, so their
    // steps end too.
    QSet<const ZCMapObjeto*> cambian;
    for (const ZCMapObjeto* objeto : objetos)
        for (; objeto; objeto = objeto->GetObjetoPadre())
            cambian.insert(objeto);
    // Taken out last, since `salvo` may have come in as an ancestor of one of the objects.
    cambian.remove(salvo);
    for (ZCUndoCommandMO* paso : qAsConst(PasosVivos()))
        if (const ZCMapObjeto* dueno = paso->GetDueno())
            if (cambian.contains(dueno))
                paso->setObsolete(true);
}

void ZCUndoCommandMO::Caduca(const ZCMapObjeto* dueno, const QUndoStack* pila)
{
    // A null stack matches nothing; otherwise it would hit the steps that have no stack.
    for (ZCUndoCommandMO* paso : qAsConst(PasosVivos()))
        if (pila && paso->GetPila() == pila && paso->GetDueno() == dueno)
            paso->setObsolete(true);
}

bool ZCUndoCommandMO::HaCambiadoAlgo() const
{
    ZCMapObjeto* dueno = GetDueno();
    // Nothing to compare with: the push goes on, and FotografiaDespues ends the step if the owner
    // is gone.
    if (!dueno || m_antes.isEmpty())
        return true;
    // Kept for FotografiaDespues, which then needs no second picture. The object must not change
    // between this question and the push.
    m_comprobada = Fotografia(dueno);
    return m_comprobada != m_antes;
}

void ZCUndoCommandMO::FotografiaDespues()
{
    if (!GetDueno()) {
        setObsolete(true);
        return;
    }
    // The change may have renamed the edited object; a redo tells the views this identifier, an
    // undo m_idAntes.
    if (m_editado.GetObjeto())
        m_idDespues = m_editado.GetObjeto()->GetIdentificador();
    m_despues = m_comprobada.isEmpty() ? Fotografia(GetDueno()) : m_comprobada;
    m_comprobada.clear();
    // Compared by number, so that a renamed variable is not taken for a new one. With 4 and 7
    // before and 4, 7 and 9 now, only 9 gets a picture.
    if (const ZCSubcaja* variables = GetVariablesFuera())
        for (ZCMapObjeto* variable : *variables)
            if (!m_variablesAntes.contains(GetMatricula(variable)))
                m_variablesNuevas.append(Fotografia(variable));
    m_variablesAntes.clear();
}

/// Gives the picture what its sub-objects with a window of their own hold by now.
static void ConservaAjenos(ZCMapObjeto* copia, QList<const ZCMapObjeto*>& conservados)
{
    for (const EMITipoMapObjeto kind : copia->GetTiposSubcajas()) {
        const ZCSubcaja subcaja = *copia->GetSubcaja(kind);
        for (ZCMapObjeto* sub : subcaja) {
            // One that no longer lives keeps what the picture holds, and the search goes on among
            // its parts.
            const ZCMapObjeto* suyo = sub->EsSubObjetoVIP() ? GetMatriculado(GetMatricula(sub)) : nullptr;
            if (suyo) {
                sub->SetIgualA_Especial(*suyo);
                // The numbers go along with the contents, so that the part in the copy still
                // answers to the living one.
                PasaMatriculas(suyo, sub);
                conservados.append(suyo);
            } else {
                ConservaAjenos(sub, conservados);
            }
        }
    }
}

/// A local variable, with its number.
static ZCMapObjeto* CopiaEn(ZCMapObjeto* dueno, const ZCMapObjeto& variable)
{
    // Null when the owner cannot make a variable.
    ZCMapObjeto* copia = dueno->NewObjeto(moVariable);
    if (copia) {
        copia->SetIgualA_Especial(variable); // nothing names it yet
        PasaMatriculas(&variable, copia);
    }
    return copia;
}

/// An instruction written since may have declared one of the owner's variables. `antes` is the owner before the change
/// that is made again: what that takes away goes.
static void ConservaVariables(const ZCMapObjeto* vivo, ZCMapObjeto* copia, const ZCMapObjeto* antes,
                              const QList<const ZCMapObjeto*>& conservados)
{
    // Only the sub-objects that were kept can need a variable that the picture lacks; without them
    // there is nothing to do.
    const ZCSubcaja* variables = conservados.isEmpty() ? nullptr : vivo->GetSubcaja(moVariable);
    // A variable is carried over when the copy lacks it, `antes` did not have it and a kept
    // sub-object uses it. If `antes` has it and the copy does not, the redone change had removed
    // it, and it stays away. In an undo `antes` is null and that test drops out.
    for (const ZCMapObjeto* variable : variables ? *variables : ZCSubcaja())
        if (!copia->GetObjeto(moVariable, variable->GetIdentificador()) &&
            !(antes && antes->GetObjeto(moVariable, variable->GetIdentificador())) &&
            std::any_of(conservados.cbegin(), conservados.cend(),
                        [variable](const ZCMapObjeto* suyo) { return suyo->UsasElObjeto(variable); }))
            CopiaEn(copia, *variable);
}

// Identifiers that come back are carried into all references

namespace {

struct Renombre
{
    ZCMapObjeto* objeto;
    ZCIdentificadorPrimario id;
};

const ZCMapObjeto* BuscaParte(const ZCMapObjeto* objeto, quint32 matricula)
{
    // The object itself counts as a part, then its sub-objects are searched, each to its full
    // depth.
    if (GetMatricula(objeto) == matricula)
        return objeto;
    for (const EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *objeto->GetSubcaja(kind))
            if (const ZCMapObjeto* parte = BuscaParte(sub, matricula))
                return parte;
    return nullptr;
}

/// The parts that are called otherwise in the picture. One with a window of its own keeps its name, unless it is this
/// step that has given it: then it has another one in `otra`, too.
void BuscaRenombrados(const ZCMapObjeto* copia, const ZCMapObjeto* otra, QVector<Renombre>& renombrados)
{
    for (const EMITipoMapObjeto kind : copia->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *copia->GetSubcaja(kind)) {
            // One that does not live now is passed over; it returns with the copy, under the name
            // it has there.
            ZCMapObjeto* vivo = GetMatriculado(GetMatricula(sub));
            if (vivo && vivo->GetIdentificador() != sub->GetIdentificador()) {
                // Say the window's object is called B now and A in the copy. If `otra` says B, the
                // step has renamed it and A comes back. If `otra` says A too, the new name came
                // from elsewhere and B stays.
                const ZCMapObjeto* suya = sub->EsSubObjetoVIP() && otra ? BuscaParte(otra, GetMatricula(sub)) : nullptr;
                if (!sub->EsSubObjetoVIP() || (suya && suya->GetIdentificador() != sub->GetIdentificador()))
                    renombrados.append({vivo, sub->GetIdentificador()});
            }
            BuscaRenombrados(sub, otra, renombrados);
        }
}

void DevuelveNombres(QVector<Renombre> renombrados)
{
    const auto quienLoTiene = [](const Renombre& renombre) {
        return renombre.objeto->GetContenedor()->GetObjeto(renombre.objeto->GetTipo(), renombre.id);
    };
    // Two objects may have swapped names: X is B and wants A, Y is A and wants B. Neither name is
    // free, so Y is moved to a numbered form of A, X becomes A, and in the next round B is free
    // for Y. Each round removes one entry, so the loop ends.
    while (!renombrados.isEmpty()) {
        // Those first whose name nobody has.
        auto suyo = std::find_if(renombrados.begin(), renombrados.end(),
                                 [&](const Renombre& renombre) { return !quienLoTiene(renombre); });
        if (suyo == renombrados.end()) {
            suyo = renombrados.begin();
            ZCIdentificadorPrimario otro = suyo->id;
            otro.AddNumerador();
            // Whoever holds the name may also be an object outside of the list; it then keeps the
            // numbered one.
            quienLoTiene(*suyo)->SetIdentificador(otro, true);
        }
        suyo->objeto->SetIdentificador(suyo->id, true);
        renombrados.erase(suyo);
    }
}

} // namespace

/// Those in `de` that are not in `a`, and by now not as in `de`.
static void BuscaTrabajados(const ZCMapObjeto* de, const ZCMapObjeto* a, QList<ZCMapObjeto*>& trabajados)
{
    for (const EMITipoMapObjeto kind : de->GetTiposSubcajas())
        for (ZCMapObjeto* sub : *de->GetSubcaja(kind)) {
            // Parts without a window, and those that have gone, are not judged themselves, only
            // searched.
            ZCMapObjeto* vivo = sub->EsSubObjetoVIP() ? GetMatriculado(GetMatricula(sub)) : nullptr;
            if (!vivo)
                BuscaTrabajados(sub, a, trabajados);
            else if (!BuscaParte(a, GetMatricula(sub)) && Fotografia(vivo) != Fotografia(sub))
                trabajados.append(vivo);
        }
}

QList<ZCMapObjeto*> ZCUndoCommandMO::GetTrabajados(bool deshacer) const
{
    QList<ZCMapObjeto*> trabajados;
    // `de` is the state that would be left and `a` the one that would be reached. If either cannot
    // be read, the list is empty.
    const auto de = DeFotografia(m_dueno.GetTipo(), deshacer ? m_despues : m_antes);
    const auto a = DeFotografia(m_dueno.GetTipo(), deshacer ? m_antes : m_despues);
    if (de && a)
        BuscaTrabajados(de.get(), a.get(), trabajados);
    return trabajados;
}

ZCUndoCommand::EResultado ZCUndoCommandMO::Restaura(bool antes)
{
    // A QPointer, because the views are called below before the owner is written to.
    const QPointer<ZCMapObjeto> dueno = GetDueno();
    const auto copia = dueno ? DeFotografia(dueno->GetTipo(), antes ? m_antes : m_despues) : nullptr;
    if (!copia)
        return resultadoCaducado;
    // The other side of the change shows which names and variables are the step's own doing. It
    // may be null; those who use it test for that.
    const auto previo = DeFotografia(dueno->GetTipo(), antes ? m_despues : m_antes);
    QVector<Renombre> renombrados;
    BuscaRenombrados(copia.get(), previo.get(), renombrados);
    QList<const ZCMapObjeto*> cambianDeNombre;
    if (dueno->GetIdentificador() != copia->GetIdentificador())
        cambianDeNombre.append(dueno);
    for (const Renombre& renombre : qAsConst(renombrados))
        cambianDeNombre.append(renombre.objeto);
    // Both questions come before the first change, so that a refusal leaves objects and pictures
    // as they were.
    if (!SePuedeEditar(dueno, true) || !SePuedeRenombrar(cambianDeNombre))
        return resultadoRechazado;
    // What it has become since comes back with the next turn.
    (antes ? m_despues : m_antes) = Fotografia(dueno);
    ZCView::NotificaVistas(nullptr, NotificacionPreRecargaObjeto, dueno.data(), nullptr, nullptr, nullptr, nullptr,
                           nullptr);
    // The views have just run code of their own, so the owner is looked at again.
    if (dueno) {
        if (!antes)
            PonVariables();
        // First: what the picture names may be another object that is called so now.
        dueno->SetIdentificador(copia->GetIdentificador(), true);
        // Before ConservaAjenos, which copies from the living sub-objects and should find them
        // already renamed.
        DevuelveNombres(renombrados);
        QList<const ZCMapObjeto*> conservados;
        ConservaAjenos(copia.get(), conservados);
        ConservaVariables(dueno, copia.get(), antes ? nullptr : previo.get(), conservados);
        *dueno = *copia;
        // Assignment brings the contents; the numbers are passed on separately, so that this and
        // other steps find the parts again.
        PasaMatriculas(copia.get(), dueno);
        // Only now, when the owner no longer has the instructions of the change: before, they
        // would count as uses and keep the variables there.
        if (antes)
            QuitaVariables();
    }
    Restaurado();
    // Local copies, since the views are handed addresses. By identifier, kind and number they can
    // find the edited object again.
    int kind = m_editado.GetTipo();
    quint32 matricula = m_editado.GetMatricula();
    ZCView::NotificaVistas(nullptr, NotificacionRecargaObjeto, dueno.data(), antes ? &m_idAntes : &m_idDespues, &kind,
                           &matricula, nullptr, nullptr);
    return resultadoHecho;
}

// An instruction declares a local variable by naming it, and a table has those of its triggers

const ZCSubcaja* ZCUndoCommandMO::GetVariablesFuera() const
{
    // Null when the owner is the main object, whose own picture has its variables. The owner must
    // be there: the callers see to that.
    return GetDueno() != GetDueno()->GetObjetoPrincipal() ? GetDueno()->GetVariablesLocales() : nullptr;
}

void ZCUndoCommandMO::PonVariables() const
{
    ZCMapObjeto* principal = GetDueno()->GetObjetoPrincipal();
    for (const QByteArray& foto : m_variablesNuevas) {
        const auto copia = DeFotografia(moVariable, foto);
        // A variable that has the name by now is left as it is and serves instead.
        if (!copia || principal->GetObjeto(moVariable, copia->GetIdentificador()))
            continue;
        if (ZCMapObjeto* variable = CopiaEn(principal, *copia))
            ZCView::NotificaVistas(nullptr, NotificacionInsertado, variable, nullptr, nullptr, nullptr, nullptr,
                                   nullptr);
    }
}

void ZCUndoCommandMO::QuitaVariables() const
{
    ZCMapObjeto* principal = GetDueno()->GetObjetoPrincipal();
    for (const QByteArray& foto : m_variablesNuevas) {
        const auto copia = DeFotografia(moVariable, foto);
        // Found by number, so also when it has been renamed since.
        ZCMapObjeto* variable = copia ? GetMatriculado(GetMatricula(copia.get())) : nullptr;
        QList<ZCIdentificadorTotalConUsos> usos;
        if (variable)
            GetEstibador()->GetObjetosQueLoUsan(variable, usos);
        // Nor is one touched that is gone or has moved to another container.
        if (!variable || variable->GetContenedor() != principal || !usos.isEmpty())
            continue; // somebody else uses it by now
        principal->DeleteObjeto(variable);
        // If there was no folder before and the change declared two variables, the first deletion
        // leaves one and the folder stays; the second leaves none and it goes.
        if (!m_habiaVariables && principal->GetNumeroObjetos(moVariable) == 0)
            principal->DeleteAllObjetos(moVariable); // also the empty folder
        // The variable no longer exists here, so the views are told of its former container.
        ZCView::NotificaVistas(nullptr, NotificacionBorrado, principal, nullptr, nullptr, nullptr, nullptr, nullptr);
    }
}
