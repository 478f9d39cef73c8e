/*
 * Copies random objects, parts and folders of the sample solution into random boxes, then compares
 * the copies with their originals and the other boxes with what they held before. The random
 * choices come from m_azar, which is seeded for each data row. A timer plays the user: while a
 * paste waits in its modal dialog, Responde answers it and notes in m_elegidos what was chosen,
 * from which ComparaUsos works out what a copy has to use. GetEstado takes the snapshots by which
 * both random tests notice a change in a box.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/pickers/clipboard/ZCResolucionIdsModel.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"

#include <QApplication>
#include <QDialog>
#include <QRandomGenerator>
#include <QTimer>
#include <QTreeView>
#include <QUndoStack>
#include <QtTest>

#include <array>

/// Whatever of the sample solution is copied comes out again as it was, wherever it is pasted, and what belongs
/// together still does.
class TestPegarAzar : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void aWholeApplicationWorksElsewhere();
    void pastes_data();
    void pastes();
    void copiesLeaveTheOthersAlone_data() { PonSemillas(2); }
    void copiesLeaveTheOthersAlone();

private:
    using Estado = QMap<QString, QByteArray>;
    static Estado GetEstado(const QList<ZCMapCaja*>&);
    // Gives 0 to hasta - 1, so Azar(8) ends at 7. For an empty list Azar(0) gives 0 as well, which
    // is no valid index there: the callers have to cope with a missing element.
    int Azar(int hasta) { return int(m_azar.bounded(quint32(qMax(1, hasta)))); }
    ZCMapObjeto* Uno(ZCContenedorMapObjetos*);
    QList<ZCMapObjeto*> Varios(ZCContenedorMapObjetos*);
    void Responde();
    void Compara(const ZCMapObjeto* original, const ZCMapObjeto* copia);
    void ComparaUsos(const QList<ZCMapObjeto*>& originales, const QList<ZCMapObjeto*>& copias);

    Solucion m_solucion{};
    QList<ZCMapCaja*> m_cajas;
    QRandomGenerator m_azar;
    QUndoStack m_pila;
    // What the dialog settled in the current round. Responde fills it, pastes empties it before
    // each round, and ComparaUsos reads it.
    ZCResolucionIds m_elegidos;
    // Whether this round adapts names to the chosen table; Compara then leaves names and
    // translated texts out.
    bool m_adaptar = false;
    bool m_sensato = false; ///< takes what is proposed, and nothing that would go on naming another solution
    // Describes the current step for the failure messages, since a seed alone does not tell which
    // step went wrong.
    QString m_que;
};

void TestPegarAzar::initTestCase()
{
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    ZCMapCaja* hermana = GetEstibador()->NewCajaAplicacion();
    hermana->AddCajaHeredada(m_solucion.datos);
    // The order counts: pastes draws its source from the first two, the boxes of the sample, and
    // its destination from all five. The others are an application over the same data, one that
    // inherits nothing, and a data box of its own.
    m_cajas = {m_solucion.datos, m_solucion.aplicacion, hermana, GetEstibador()->NewCajaAplicacion(),
               GetEstibador()->NewCajaDatos()};
    auto* responde = new QTimer(this);
    connect(responde, &QTimer::timeout, this, &TestPegarAzar::Responde);
    // With an interval of 0 it fires whenever an event loop is idle, including the one that a
    // modal dialog runs while PegarTo waits for it.
    responde->start(0);
}

TestPegarAzar::Estado TestPegarAzar::GetEstado(const QList<ZCMapCaja*>& cajas)
{
    // One entry per box for its folder tree, under the identifier of the box, and one per object,
    // under its kind and full id. Thus a difference can be named, and the copies can be taken out
    // by their keys.
    Estado estado;
    for (const ZCMapCaja* caja : cajas) {
        QByteArray& carpetas = estado[caja->GetIdentificador()];
        QDataStream c(&carpetas, QIODevice::WriteOnly);
        caja->GetProyecto().SaveBinary(c);
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (const ZCMapObjeto* objeto : *caja->GetSubcaja(kind)) {
                QDataStream s(&estado[QStringLiteral("%1 %2").arg(kind).arg(objeto->GetFullID().GetTexto())],
                              QIODevice::WriteOnly);
                s.setVersion(VersionFlujo);
                objeto->SaveBinary(s);
            }
    }
    return estado;
}

ZCMapObjeto* TestPegarAzar::Uno(ZCContenedorMapObjetos* contenedor)
{
    // The kind is drawn first and the object within it afterwards, so a kind with few objects
    // comes up as often as one with many. An automatic kind gives null, which the callers have to
    // check.
    const QList<EMITipoMapObjeto> kinds = contenedor->GetTiposSubcajas();
    const EMITipoMapObjeto kind = kinds.value(Azar(kinds.size()), moNinguno);
    return ZCMapObjeto::EsObjetoAuto(kind) ? nullptr
                                           : contenedor->GetObjetoEn(kind, Azar(contenedor->GetNumeroObjetos(kind)));
}

QList<ZCMapObjeto*> TestPegarAzar::Varios(ZCContenedorMapObjetos* contenedor)
{
    QList<ZCMapObjeto*> varios;
    // Draws one to eight times. Misses, automatic objects and repetitions are dropped, so the list
    // may be shorter, or even empty.
    for (int n = Azar(8); n >= 0; --n) {
        ZCMapObjeto* objeto = Uno(contenedor);
        if (objeto && !objeto->EsObjetoAuto() && !varios.contains(objeto))
            varios.append(objeto);
    }
    return varios;
}

/// Answers the question at random, if it stands there.
void TestPegarAzar::Responde()
{
    auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
    auto* arbol = dialogo ? dialogo->findChild<QTreeView*>() : nullptr;
    auto* model = arbol ? qobject_cast<ZCResolucionIdsModel*>(arbol->model()) : nullptr;
    // The timer also fires when no dialog is open or another one is; both end here.
    if (!model)
        return;
    // One time in eight the user cancels, so that pastes also sees what a refused paste leaves
    // behind.
    if (!m_sensato && Azar(8) == 0) {
        dialogo->reject();
        return;
    }
    const ZCMapCaja* caja = GetCajaDeContenedor(model->GetContenedor());
    for (int i = 0; i < model->rowCount(); ++i) {
        const QModelIndex celda = model->index(i, 1);
        // Starts with an empty reference, so that "none" can be drawn too and there is a choice
        // even where the box has no object of that kind.
        QList<ZCIdentificadorRef> ofrecidos{ZCIdentificadorRef()};
        caja->GetAllIDObjetos(model->GetIdTotal(celda)->GetTipo(), ofrecidos);
        // A single row without a proposal cancels the whole paste, whatever the earlier rows
        // offered.
        if (m_sensato && !celda.data(Qt::EditRole).isValid()) {
            dialogo->reject();
            return;
        }
        // About half of the rows get a random choice; the others keep what was proposed.
        if (!m_sensato && Azar(2))
            model->setData(celda, QVariant::fromValue(ofrecidos.at(Azar(ofrecidos.size()))));
        // Read back after the change, because what the cell holds now is what counts for the
        // paste. A row left without a value is not noted: ComparaUsos then expects the copy to
        // keep the old reference.
        if (celda.data(Qt::EditRole).isValid())
            m_elegidos.insert(*model->GetIdTotal(celda), celda.data(Qt::EditRole).value<ZCIdentificadorRef>());
    }
    dialogo->accept();
}

/// Property by property, but for those that can name something.
void TestPegarAzar::Compara(const ZCMapObjeto* original, const ZCMapObjeto* copia)
{
    QCOMPARE(copia->GetTipo(), original->GetTipo());
    QCOMPARE(copia->GetComentarios(), original->GetComentarios());
    if (!m_adaptar)
        QVERIFY2(copia->GetNombres() == original->GetNombres(), qPrintable(m_que));
    // It may have been led to another table, whose code it holds now.
    const bool sigueAlCodigo =
        copia->GetTipo() == moCampo && GetTipoCampoPuntero(copia) == cpMaestro && IsOKInfoCampoPuntero(copia);
    for (int i = 0; i < original->GetNumeroPropiedades(); ++i) {
        // These four come from the code of the table pointed to, so they may rightly differ in a
        // copy that is linked to another one.
        if (sigueAlCodigo && (i == Campo_Tipo || i == Campo_Longitud || i == Campo_Decimales || i == Campo_Signo))
            continue;
        // The kinds skipped here may hold references that pasting rewrites. ComparaUsos looks
        // after those.
        switch (original->GetTipoDeDatoPropiedad(i)) {
        case tdIdentificador:
        case tdReferencia:
        case tdReferenciaTotal:
        case tdParametro:
        case tdControl:
        case tdFormula:
        case tdListaFormulas:
        case tdListaCampoFormula: continue;
        case tdTextosIdiomas:
            if (m_adaptar)
                continue;
            break;
        default: break;
        }
        // A calculated value follows from other data and may differ where the copy stands.
        if (original->GetTipoEditorPropiedad(i) == teCalculada)
            continue;
        QString nombre;
        original->GetNombrePropiedad(i, nombre);
        // Images are compared by the bytes they write, not by the data of the property.
        const auto pinta = [i](const ZCMapObjeto* objeto) {
            QByteArray bytes;
            QDataStream s(&bytes, QIODevice::WriteOnly);
            objeto->Propiedad<ZCImagen>(i).SaveBinary(s);
            return bytes;
        };
        QVERIFY2(original->SeGuardaComo(i, tdImagen) ? pinta(copia) == pinta(original)
                                                     : copia->EsIgualDataPropiedad(i, original->GetDataPropiedad(i)),
                 qPrintable(m_que + ": " + nombre));
    }
    // The parts are compared recursively and must keep their identifiers. That of the outermost
    // object is not compared, since a copy gets another one where the name is taken.
    for (EMITipoMapObjeto kind : original->GetTiposSubcajas()) {
        if (ZCMapObjeto::EsObjetoAuto(kind))
            continue;
        QList<const ZCMapObjeto*> suyos, otros;
        original->GetObjetos(kind, suyos);
        copia->GetObjetos(kind, otros);
        const auto automatico = [](const ZCMapObjeto* objeto) { return objeto->EsObjetoAuto(); };
        // Automatic parts leave both lists before these are paired by position; one more on either
        // side would shift the pairs behind it.
        suyos.erase(std::remove_if(suyos.begin(), suyos.end(), automatico), suyos.end());
        otros.erase(std::remove_if(otros.begin(), otros.end(), automatico), otros.end());
        QVERIFY2(suyos.size() == otros.size(), qPrintable(m_que));
        for (int i = 0; i < suyos.size(); ++i) {
            QCOMPARE(otros.at(i)->GetIdentificador(), suyos.at(i)->GetIdentificador());
            Compara(suyos.at(i), otros.at(i));
        }
    }
}

/// Such a place is made anew with the copy.
static bool EsDerivado(const ZCInspectorUsoItem& uso)
{
    return uso.objeto->EsObjetoAuto() || uso.objeto->GetTipoEditorPropiedad(uso.propiedad) == teCalculada;
}

/// What the originals use, the copies use: itself, its copy, or what was chosen.
void TestPegarAzar::ComparaUsos(const QList<ZCMapObjeto*>& originales, const QList<ZCMapObjeto*>& copias)
{
    // Maps what an original uses to what its copy has to use instead. What is not in it has to
    // stay the same.
    QHash<ZCIdentificadorTotal, ZCIdentificadorRef> cambios;
    for (auto it = m_elegidos.cbegin(); it != m_elegidos.cend(); ++it)
        cambios.insert(it.key(), it.value());
    // Goes in after the choices, because insert replaces an entry with the same key: if the object
    // was copied along, its copy counts and not a choice. The two lists must match index by index.
    for (int i = 0; i < originales.size(); ++i)
        cambios.insert({originales.at(i)->GetTipo(), originales.at(i)->GetFullID()}, copias.at(i)->GetFullID());
    for (int i = 0; i < originales.size(); ++i) {
        QList<ZCIdentificadorTotalConUsos> conUsos;
        QList<ZCIdentificadorTotal> usados, suyos;
        originales.at(i)->GetObjetosQueUsas(conUsos);
        // A used object counts once at least one of its uses is not derived. One that is named by
        // derived places alone is not demanded of the copy.
        for (const ZCIdentificadorTotalConUsos& usado : qAsConst(conUsos))
            for (const ZCInspectorUsoItem& uso : usado.usos)
                if (!EsDerivado(uso) && !usados.contains(usado))
                    usados.append(usado);
        copias.at(i)->GetObjetosQueUsas(suyos);
        for (const ZCIdentificadorTotal& usado : qAsConst(usados)) {
            // Something neither copied nor chosen is expected unchanged. An empty result means
            // that "none" was chosen, so there is nothing to look for.
            const ZCIdentificadorTotal nuevo(usado.GetTipo(), cambios.value(usado, usado));
            QVERIFY2(
                nuevo.IsEmpty() || suyos.contains(nuevo),
                qPrintable(m_que + ": " + copias.at(i)->GetFullID().GetTexto() + " does not use " + nuevo.GetTexto()));
        }
        // Asks for each pair whether one original uses the other; if so, their copies must do the
        // same. This also reaches parts, which refer to each other within their owner.
        for (int j = 0; j < originales.size(); ++j) { // parts, too
            if (i == j || originales.at(j)->EsIdentificadorDisabled() ||
                !originales.at(i)->UsasElObjeto(originales.at(j)))
                continue;
            if (originales.at(i)->GetObjetoPadre() &&
                copias.at(i)->GetObjetoPadre() != originales.at(i)->GetObjetoPadre())
                continue; // elsewhere it may mean something else
            QVERIFY2(copias.at(i)->UsasElObjeto(copias.at(j)),
                     qPrintable(m_que + ": " + copias.at(i)->GetFullID().GetTexto() + " does not use the copy " +
                                copias.at(j)->GetFullID().GetTexto()));
        }
    }
}

/// All of it, pasted into an empty box over the same data. Scripts of the original's bank stay there, which is told.
void TestPegarAzar::aWholeApplicationWorksElsewhere()
{
    ZCMapCaja* nueva = GetEstibador()->NewCajaAplicacion();
    nueva->AddCajaHeredada(m_solucion.datos);
    QList<ZCMapObjeto*> todos, pegados;
    QList<ZCProyectoCarpeta*> carpetas, nuevas;
    for (const EMITipoMapObjeto kind : m_solucion.aplicacion->GetTiposSubcajas())
        todos += m_solucion.aplicacion->GetSubcaja(kind)->values();
    ZCProyectoCarpeta& proyecto = m_solucion.aplicacion->GetProyecto();
    // Takes the folders at the top alone; those inside come along with them, as the count of the
    // new project confirms below.
    for (int i = 0; i < proyecto.count(); ++i)
        if (proyecto.GetItem(i)->EsCarpeta())
            carpetas.append(static_cast<ZCProyectoCarpeta*>(proyecto.GetItem(i)));
    // Each call has its own ZCPortaPapelesMap, so what was copied has to travel through the
    // clipboard and not through the object.
    QVERIFY(ZCPortaPapelesMap().CopiarFrom(todos, carpetas, m_solucion.aplicacion));
    QVERIFY(ZCPortaPapelesMap().EsValidoParaContenedor(nueva, true));
    QVERIFY(ZCPortaPapelesMap().PegarTo(nueva, -1, &pegados, &nueva->GetProyecto(), &nuevas, false));
    QCOMPARE(pegados.size(), todos.size());
    QCOMPARE(nuevas.size(), carpetas.size());
    QCOMPARE(nueva->GetProyecto().count(), proyecto.count()); // nothing beside the folders
    // The text of a full reference starts with the identifier of its box, so a copy that still
    // named the source would show it here.
    const QString suya = m_solucion.aplicacion->GetIdentificador();
    for (const ZCMapObjeto* pegado : qAsConst(pegados)) {
        QList<ZCIdentificadorTotal> usados;
        pegado->GetObjetosQueUsas(usados);
        for (const ZCIdentificadorTotal& usado : qAsConst(usados))
            QVERIFY2(!usado.GetTexto().startsWith(suya), qPrintable(usado.GetTexto()));
    }
    const QStringList errores = ErroresSolucion({m_solucion.datos, nueva});
    QCOMPARE(errores.filter(QStringLiteral("No existe el fichero del script: ")).size(), 1); // that of an include
    // Together with the line above this accounts for the whole list: of five errors, say, one is
    // the script and the other four must be of this kind.
    QCOMPARE(errores.filter(QStringLiteral("de un proyecto que este no hereda")).size(), errores.size() - 1);
    QCOMPARE(ErroresSolucion(m_solucion), QStringList());
    // What was pasted is to be thrown away, so the box is declared unmodified before it is closed.
    nueva->SetUnModified();
    QVERIFY(GetEstibador()->CerrarCaja(nueva));
}

void TestPegarAzar::pastes_data() { PonSemillas(1); }

void TestPegarAzar::pastes()
{
    QFETCH(uint, semilla);
    m_azar.seed(semilla);
    const int cuantos = EsPruebaLarga() ? 100 : 40;
    int pegados = 0;
    const Estado antes = GetEstado(m_cajas);
    // The counter moves only when a paste is really tried. Draws that yield nothing to copy, or no
    // place for it, are repeated without being counted.
    for (int paso = 0; paso < cuantos;) {
        ZCMapCaja* origen = m_cajas.at(Azar(2));
        ZCMapCaja* destino = m_cajas.at(Azar(m_cajas.size()));
        m_adaptar = Azar(3) == 0;
        m_elegidos.clear();
        // Half of the rounds copy parts of one object, the owner, and the others copy whole
        // objects and sometimes a folder.
        const bool partes = Azar(2);
        ZCMapObjeto* dueno = partes ? Uno(origen) : nullptr;
        if (partes && !dueno)
            continue;
        QList<ZCProyectoCarpeta*> carpetas;
        if (!partes && Azar(4) == 0) {
            ZCProyectoItem* item = origen->GetProyecto().GetItem(Azar(origen->GetProyecto().count()));
            if (item && item->EsCarpeta())
                carpetas.append(static_cast<ZCProyectoCarpeta*>(item));
        }
        QList<ZCMapObjeto*> originales = Varios(partes ? static_cast<ZCContenedorMapObjetos*>(dueno) : origen);
        ZCContenedorMapObjetos* donde = destino;
        if (partes) {
            // Parts go back into their own owner or into a random object of the same kind.
            donde = Azar(2) ? dueno
                            : destino->GetObjetoEn(dueno->GetTipo(), Azar(destino->GetNumeroObjetos(dueno->GetTipo())));
            // If the owner itself was drawn, it lives in the source box and not in the destination
            // drawn above. Locks and checks below need the box that really changes.
            destino = GetCajaDeContenedor(donde);
        }
        if (!donde || (originales.isEmpty() && carpetas.isEmpty()))
            continue;
        QVERIFY(ZCPortaPapelesMap().CopiarFrom(originales, carpetas, origen));
        // From here on originales.at(i) is paired with copias.at(i), so the drawn order has to
        // give way to that in the owner.
        if (partes) // which go as they stand
            std::stable_sort(originales.begin(), originales.end(), [dueno](const ZCMapObjeto* a, const ZCMapObjeto* b) {
                return dueno->LocalizaObjeto(a) < dueno->LocalizaObjeto(b);
            });
        if (!ZCPortaPapelesMap().EsValidoParaContenedor(donde, false))
            continue;
        // A folder brings its objects along, behind those chosen by hand. One that was chosen
        // itself as well is expected once.
        for (ZCProyectoCarpeta* carpeta : qAsConst(carpetas)) {
            QList<ZCMapObjeto*> suyos;
            origen->GetAllObjetosCarpetaProyecto(carpeta, suyos);
            for (ZCMapObjeto* objeto : qAsConst(suyos))
                if (!originales.contains(objeto))
                    originales.append(objeto);
        }
        m_que =
            QStringLiteral("%1: %2 into %3%4")
                .arg(paso)
                .arg(originales.first()->GetFullID().GetTexto(),
                     partes ? static_cast<ZCMapObjeto*>(donde)->GetFullID().GetTexto() : destino->GetIdentificador(),
                     m_adaptar ? QStringLiteral(", adapted") : QString());
        ++paso;
        // A box can be changed only while it is bloqueada, so the destination alone is open to the
        // paste. Below, the paste must have left these marks as they were.
        for (ZCMapCaja* caja : qAsConst(m_cajas))
            caja->SetBloqueada(caja == destino);

        QList<ZCMapObjeto*> copias;
        QList<ZCProyectoCarpeta*> nuevas;
        bool hecho = false;
        if (partes) {
            // Lives to the end of this block and so spans the paste. It is what gives m_pila a
            // step to undo in this branch.
            const PasoEdicion edicion(&m_pila, static_cast<ZCMapObjeto*>(donde), ZCUndoCommandMO::cambioPegar);
            // Draws a position from -1 to 2, where -1 is also what whole objects pass.
            hecho = ZCPortaPapelesMap().PegarTo(donde, Azar(4) - 1, &copias, nullptr, nullptr, m_adaptar);
        } else {
            // Made before the paste but put on the stack only if there was one; otherwise the
            // unique_ptr discards it.
            auto cambio = std::make_unique<ZCUndoCommandProyecto>(destino, ZCUndoCommandProyecto::cambioPegar);
            hecho = ZCPortaPapelesMap().PegarTo(donde, -1, &copias, &destino->GetProyecto(), &nuevas, m_adaptar);
            if (hecho) {
                cambio->AddMOCreados(copias);
                ZCUndoStacker::Apila(&m_pila, cambio.release());
            }
        }
        for (const ZCMapCaja* caja : qAsConst(m_cajas))
            QCOMPARE(caja->EstaBloqueada(), caja == destino);
        if (hecho) {
            ++pegados;
            QCOMPARE(copias.size(), originales.size());
            for (int i = 0; i < copias.size(); ++i)
                Compara(originales.at(i), copias.at(i));
            ComparaUsos(originales, copias);
            Estado despues = GetEstado(m_cajas);
            // Without the copies, what was there before must be unchanged, but for two entries:
            // the folder tree of the destination and, for parts, the main object that received
            // them. Entries that are new besides the copies come to light in the comparison after
            // the undo.
            for (const ZCMapObjeto* copia : qAsConst(copias))
                despues.remove(QStringLiteral("%1 %2").arg(copia->GetTipo()).arg(copia->GetFullID().GetTexto()));
            for (auto it = antes.cbegin(); it != antes.cend(); ++it)
                if (it.key() != destino->GetIdentificador() &&
                    !(partes && it.key().endsWith(
                                    static_cast<ZCMapObjeto*>(donde)->GetObjetoPrincipal()->GetFullID().GetTexto())))
                    QVERIFY2(despues.value(it.key()) == it.value(), qPrintable(m_que + " changes " + it.key()));
            m_pila.undo();
        }
        // Holds on both ways: after a paste that was undone and after one that was refused or
        // cancelled.
        QVERIFY2(GetEstado(m_cajas) == antes, qPrintable(m_que + (hecho ? ": not undone" : ": changed")));
        // A failed check inside Compara or ComparaUsos returns from that method alone, so the loop
        // has to ask for itself.
        if (QTest::currentTestFailed())
            return;
        m_pila.clear();
    }
    // With many cancelled pastes the test would prove little. Of 40 tries at least 21 must have
    // pasted something.
    QVERIFY(pegados > cuantos / 2);
}

/// What the tables of a box have derived for each other: the names by which its objects reach it.
static QByteArray EnlacesPropios(const ZCMapCaja* caja)
{
    QByteArray enlaces;
    const ZCSubcaja* tablas = caja->GetSubcaja(moTabla);
    // A box may have no tables at all. The empty ZCSubcaja then takes their place and lives as
    // long as the loop.
    for (const ZCMapObjeto* tabla : tablas ? *tablas : ZCSubcaja())
        for (const EMITipoMapObjeto kind : {moHistorico, moCampo}) {
            QList<const ZCMapObjeto*> derivados;
            tabla->GetObjetos(kind, derivados);
            for (const ZCMapObjeto* derivado : qAsConst(derivados)) {
                const ZCIdentificadorRef detalle =
                    kind == moHistorico ? GetIDTablaHistorico(derivado) : GetIDTablaEnlazada(derivado);
                // Keeps automatic links whose other end lies in this same box. Those to tables
                // elsewhere are left out, since that other box may be the one being changed.
                if (derivado->EsObjetoAuto() && detalle.GetTexto().startsWith(caja->GetIdentificador()))
                    enlaces += derivado->GetFullID().GetID() + ' ' + detalle.GetID() + '\n';
            }
        }
    return enlaces;
}

/// Two solutions take what they like from the sample and from each other, give it other names, delete it and undo that.
void TestPegarAzar::copiesLeaveTheOthersAlone()
{
    QFETCH(uint, semilla);
    m_azar.seed(semilla);
    // Shared with Responde, which from now on accepts proposals or cancels, but chooses nothing
    // itself. It is reset at the end for the tests that follow.
    m_sensato = true;
    m_adaptar = false;
    struct Propia
    {
        ZCMapCaja *datos, *aplicacion;
        QUndoStack pila;
    };
    std::array<Propia, 2> propias;
    QList<ZCMapCaja*> todas{m_solucion.datos, m_solucion.aplicacion};
    for (Propia& propia : propias) {
        // Whatever follows from the order of the files, these may come first or last.
        const QString id = QString(QChar('a' + Azar(26))) + QString::number(todas.size());
        propia.datos = GetEstibador()->NewCajaDatos();
        // The number is 2 on the first pass and 4 on the second, so the names differ even if the
        // same letter is drawn twice: m2.zcd and m4.zcd.
        propia.datos->SetIdentificador(id + QStringLiteral(".zcd"));
        propia.datos->AddCajaHeredada(m_solucion.datos);
        propia.aplicacion = GetEstibador()->NewCajaAplicacion();
        propia.aplicacion->SetIdentificador(id + QStringLiteral(".zca"));
        propia.aplicacion->AddCajaHeredada(propia.datos);
        propia.aplicacion->AddCajaHeredada(m_solucion.aplicacion);
        // Keeps data and application boxes alternating, on which the choice of the source below
        // relies.
        todas << propia.datos << propia.aplicacion;
    }
    for (ZCMapCaja* caja : qAsConst(todas))
        caja->SetBloqueada(true); // what would change can
    GetEstibador()->ReinitHistoricos();
    const QStringList errores = ErroresSolucion(m_solucion);

    const int cuantos = EsPruebaLarga() ? 150 : 40;
    for (int paso = 0; paso < cuantos; ++paso) {
        Propia& propia = propias[Azar(2)];
        QList<ZCMapCaja*> ajenas = todas;
        ajenas.removeOne(propia.datos);
        ajenas.removeOne(propia.aplicacion);
        // Photographs the boxes that do not belong to the solution drawn for this step, the other
        // solution among them. None of them may change, whatever this step does.
        const auto foto = [&ajenas] {
            Estado estado = GetEstado(ajenas);
            for (const ZCMapCaja* caja : qAsConst(ajenas))
                estado.insert(caja->GetIdentificador() + QStringLiteral(" enlaces"), EnlacesPropios(caja));
            return estado;
        };
        const Estado antes = foto();
        ZCMapCaja* donde = Azar(3) ? propia.datos : propia.aplicacion;
        ZCMapObjeto* objeto = Uno(donde);
        const int que = Azar(8);
        // Of eight draws four copy, two rename, one deletes and one undoes. Without an object
        // there is nothing to rename or delete, so that step copies too.
        if (que < 4 || !objeto) {
            // Without the two own boxes, ajenas holds data, application, data, application. An
            // even index is thus a data box and an odd one an application, and the source is of
            // the same sort as donde.
            ZCMapCaja* origen = ajenas.at(Azar(2) * 2 + (donde == propia.aplicacion));
            QList<ZCProyectoCarpeta*> carpetas;
            ZCProyectoItem* item = origen->GetProyecto().GetItem(Azar(origen->GetProyecto().count()));
            if (Azar(3) == 0 && item && item->EsCarpeta())
                carpetas.append(static_cast<ZCProyectoCarpeta*>(item));
            const QList<ZCMapObjeto*> originales = carpetas.isEmpty() ? Varios(origen) : QList<ZCMapObjeto*>();
            if (originales.isEmpty() && carpetas.isEmpty())
                continue;
            m_que = QStringLiteral("%1: copy from %2 to %3")
                        .arg(paso)
                        .arg(origen->GetIdentificador(), donde->GetIdentificador());
            QVERIFY(ZCPortaPapelesMap().CopiarFrom(originales, carpetas, origen));
            QList<ZCMapObjeto*> copias;
            QList<ZCProyectoCarpeta*> nuevas;
            auto cambio = std::make_unique<ZCUndoCommandProyecto>(donde, ZCUndoCommandProyecto::cambioPegar);
            // If Responde cancels, copias stays empty and the loop below has nothing to check.
            ZCPortaPapelesMap().PegarTo(donde, -1, &copias, &donde->GetProyecto(), &nuevas, false);
            cambio->AddMOCreados(copias);
            ZCUndoStacker::Apila(&propia.pila, cambio.release());
            const QList<const ZCMapCaja*> visibles = GetCajasVisibles(donde);
            for (ZCMapObjeto* copia : qAsConst(copias)) {
                QList<ZCIdentificadorTotalConUsos> usados;
                copia->GetObjetosQueUsas(usados);
                for (const ZCIdentificadorTotalConUsos& usado : qAsConst(usados)) {
                    if (std::all_of(usado.usos.cbegin(), usado.usos.cend(), EsDerivado))
                        continue;
                    // A copy must use what GetTocayo finds for that name among the boxes visible
                    // from donde. Exempt are references that lead to no object and names whose
                    // bearer came with this same paste.
                    const ZCIdentificadorTotal cercano(usado.GetTipo(), GetTocayo(usado, visibles));
                    QVERIFY2(!usado.GetMapObjeto() || cercano == usado || copias.contains(cercano.GetMapObjeto()),
                             qPrintable(m_que + ": " + copia->GetFullID().GetTexto() + " uses " + usado.GetTexto()));
                }
            }
        } else if (que < 6) {
            ZCMapObjeto* parte = Azar(3) ? nullptr : Uno(objeto);
            ZCMapObjeto* nombrado = parte && !parte->EsObjetoAuto() ? parte : objeto;
            // Two times in three one of only nine names, OTRO0 to OTRO8, otherwise that of the
            // first such object in the sample. Both make it likely that names meet across the
            // boxes.
            const ZCIdentificadorPrimario nuevo(Azar(3) ? QStringLiteral("OTRO%1").arg(Azar(9))
                                                        : todas.at(donde == propia.aplicacion)
                                                              ->GetObjetoEn(objeto->GetTipo(), 0)
                                                              ->GetIdentificador()
                                                              .GetTexto());
            m_que =
                QStringLiteral("%1: %2 becomes %3").arg(paso).arg(nombrado->GetFullID().GetTexto(), nuevo.GetTexto());
            const PasoEdicion edicion(&propia.pila, nombrado, ZCUndoCommandMO::cambioModificar);
            nombrado->SetIdentificador(nuevo, true);
        } else if (que == 6) {
            m_que = QStringLiteral("%1: %2 goes").arg(paso).arg(objeto->GetFullID().GetTexto());
            auto* cambio = new ZCUndoCommandProyecto(donde, ZCUndoCommandProyecto::cambioBorrar);
            const ZCUndoStacker apila(&propia.pila, cambio);
            // The command has to take the object in while it still stands in its box, so this
            // comes before the deletion.
            cambio->AddMOBorrado(objeto);
            donde->DeleteObjeto(objeto);
        } else {
            m_que = QStringLiteral("%1: undo %2").arg(paso).arg(propia.pila.undoText());
            // Does nothing on an empty stack, as at the start.
            propia.pila.undo();
        }
        for (int vez = 0; vez < 2; ++vez) { // plural links are derived anew meanwhile
            const Estado despues = foto();
            for (auto it = antes.cbegin(); it != antes.cend(); ++it)
                QVERIFY2(despues.value(it.key()) == it.value(), qPrintable(m_que + " changes " + it.key()));
            // The loop names what changed or went; the sizes show whether anything was added.
            QCOMPARE(despues.size(), antes.size());
            QCoreApplication::processEvents();
        }
    }
    QCOMPARE(ErroresSolucion(m_solucion), errores);
    m_sensato = false;
    for (Propia& propia : propias) {
        // The commands refer to objects of these boxes, so they go first. The application is
        // closed before the data box it inherits.
        propia.pila.clear();
        for (ZCMapCaja* caja : {propia.aplicacion, propia.datos}) {
            caja->SetUnModified();
            QVERIFY(GetEstibador()->CerrarCaja(caja));
        }
    }
}

QTEST_MAIN(TestPegarAzar)
#include "tst_pegar_azar.moc"
