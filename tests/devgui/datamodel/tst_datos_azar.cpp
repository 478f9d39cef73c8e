#include "core/kinds/Columna.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/datamodel/ZCMapTablaEstaticaModel.h"
#include "devgui/datamodel/ZCMapTablaModel.h"
#include "devgui/datamodel/ZCTitanGridEditViewModel.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/pickers/ZCDlgEnumSelect.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QHeaderView>
#include <QMessageBox>
#include <QPushButton>
#include <QRandomGenerator>
#include <QTableView>
#include <QToolBar>
#include <QTreeView>
#include <QTreeWidget>
#include <QtTest>

/// Commands at random in windows of tables, static tables and grids, several open at once. Each window always shows
/// what one opened anew would show; undone to the start, everything is as it was. Longer walks: SEMILLAS=1.
class TestDatosAzar : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void aWalk_data();
    void aWalk();

private:
    using Estado = QMap<QString, QByteArray>;
    Estado GetEstado() const;
    int Azar(int hasta) { return int(m_azar.bounded(quint32(qMax(1, hasta)))); }
    QString Ordena(ZCMapObjetoEditView*);
    QString Escribe(ZCMapObjetoEditView*);

    Solucion m_solucion{};
    QRandomGenerator m_azar;
    int m_paso = 0;
};

/// Whatever asks gets an answer: the questions yes, the choices their first.
static void Contesta()
{
    QWidget* modal = QApplication::activeModalWidget();
    if (auto* pregunta = qobject_cast<QMessageBox*>(modal))
        (pregunta->button(QMessageBox::Yes) ? pregunta->button(QMessageBox::Yes) : pregunta->button(QMessageBox::Ok))
            ->click();
    else if (auto* lista = qobject_cast<ZCDlgEnumSelect*>(modal))
        lista->accept();
}

void TestDatosAzar::initTestCase()
{
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    auto* contesta = new QTimer(this);
    connect(contesta, &QTimer::timeout, &Contesta);
    contesta->start(1);
}

TestDatosAzar::Estado TestDatosAzar::GetEstado() const
{
    Estado estado;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (const ZCMapObjeto* objeto : *caja->GetSubcaja(kind)) {
                const QString nombre = QStringLiteral("%1 %2").arg(kind).arg(objeto->GetFullID().GetTexto());
                QDataStream s(&estado[nombre], QIODevice::WriteOnly);
                s.setVersion(VersionFlujo);
                objeto->SaveBinary(s);
                // Derived, never stored: but there they are.
                QList<ZCIdentificadorPrimario> plurales;
                objeto->GetIDObjetos(moHistorico, plurales);
                for (const ZCIdentificadorPrimario& plural : qAsConst(plurales))
                    s << plural;
            }
    return estado;
}

QString TestDatosAzar::Ordena(ZCMapObjetoEditView* ventana)
{
    QList<QAction*> acciones;
    for (QAction* accion : ventana->findChild<QToolBar*>()->actions())
        if (accion->isEnabled() && !accion->text().isEmpty() && !accion->text().startsWith(QLatin1String("Imprimir")))
            acciones.append(accion);
    QAction* accion = acciones.at(Azar(acciones.size()));
    const QString texto = accion->text();
    accion->trigger();
    QWidget* popup = QApplication::activePopupWidget();
    if (auto* lista = popup ? popup->findChild<QTreeWidget*>() : nullptr) {
        lista->setCurrentItem(lista->topLevelItem(Azar(lista->topLevelItemCount())));
        QTest::keyClick(lista, Qt::Key_Return);
    }
    return texto;
}

QString TestDatosAzar::Escribe(ZCMapObjetoEditView* ventana)
{
    auto* arbol = qobject_cast<QTreeView*>(ventana->centralWidget());
    if (!arbol)
        return QString();
    QAbstractItemModel* modelo = arbol->model();
    const QModelIndex carpeta = modelo->index(Azar(modelo->rowCount()), 0);
    const int filas = modelo->rowCount(carpeta), columna = Azar(modelo->columnCount());
    const QModelIndex celda = modelo->index(Azar(filas), columna, carpeta);
    if (!celda.isValid() || !(celda.flags() & Qt::ItemIsEditable))
        return QString();
    const QString texto =
        QStringLiteral("%1, columna %2").arg(celda.sibling(celda.row(), 0).data().toString()).arg(columna);
    modelo->setData(celda, columna == 0
                               ? QVariant::fromValue(ZCIdentificadorPrimario(QStringLiteral("N%1").arg(m_paso)))
                               : modelo->index(Azar(filas), columna, carpeta).data(Qt::EditRole));
    return texto;
}

static void JuntaCeldas(const QAbstractItemModel* modelo, const QModelIndex& padre, QStringList& textos)
{
    for (int i = 0; i < qMin(modelo->rowCount(padre), 200); ++i) {
        for (int c = 0; c < modelo->columnCount(padre); ++c)
            textos.append(modelo->index(i, c, padre).data().toString());
        JuntaCeldas(modelo, modelo->index(i, 0, padre), textos);
    }
}

/// What a window shows, and what one opened anew would show.
static QStringList Muestra(const ZCMapObjetoEditView* ventana, bool deNuevo)
{
    ZCMapTablaModel tabla;
    ZCMapTablaEstaticaModel estatica;
    ZCMapRejillaEdicionModel rejilla;
    ZCTitanGridEditViewModel titan;
    const QAbstractItemModel* modelo = ventana->findChild<QAbstractItemView*>()->model();
    ZCMapObjeto* objeto = ventana->GetMapObjeto();
    if (deNuevo) {
        switch (objeto->GetTipo()) {
        case moTabla: tabla.SetMapObjeto(objeto), modelo = &tabla; break;
        case moTablaEstatica: estatica.SetMapObjeto(objeto), modelo = &estatica; break;
        case moRejilla: rejilla.SetMapRejilla(objeto), modelo = &rejilla; break;
        default: titan.SetTitanGrid(objeto), modelo = &titan; break;
        }
    }
    QStringList textos;
    const bool plano = objeto->GetTipo() == moRejilla || objeto->GetTipo() == moTitanGrid;
    if (!plano)
        JuntaCeldas(modelo, QModelIndex(), textos);
    for (int c = 0; plano && c < modelo->columnCount(); ++c)
        textos.append(modelo->headerData(c, Qt::Horizontal).toString() + modelo->index(199, c).data().toString());
    const auto* vista = qobject_cast<const QTableView*>(ventana->centralWidget());
    for (int c = 0; vista && c < modelo->columnCount(); ++c)
        textos.append(
            QString::number(deNuevo ? GetAnchoColumna(objeto->GetObjetoEn(moColumna, c)) : vista->columnWidth(c)));
    return textos;
}

static QString Distinto(const QStringList& visto, const QStringList& nuevo)
{
    int i = 0;
    while (i < visto.size() && i < nuevo.size() && visto.at(i) == nuevo.at(i))
        ++i;
    return visto.value(i) + " -> " + nuevo.value(i);
}

void TestDatosAzar::aWalk_data()
{
    QTest::addColumn<int>("semilla");
    for (int semilla = 1; semilla <= (qEnvironmentVariableIsSet("SEMILLAS") ? 20 : 2); ++semilla)
        QTest::newRow(qPrintable(QString::number(semilla))) << semilla;
}

void TestDatosAzar::aWalk()
{
    QFETCH(int, semilla);
    m_azar.seed(quint32(semilla));
    std::vector<std::unique_ptr<ZCMapObjetoEditView>> ventanas;
    for (EMITipoMapObjeto kind : {moTabla, moTabla, moTabla, moTablaEstatica, moRejilla, moTitanGrid})
        for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
            ZCMapObjeto* objeto = caja->GetObjetoEn(kind, Azar(caja->GetNumeroObjetos(kind)));
            if (!objeto || ZCMapObjetoEditView::GetVentana(objeto))
                continue;
            ventanas.emplace_back(CreaEditor(objeto, nullptr));
            ventanas.back()->show();
            ventanas.back()->OnViewCreated();
        }
    const Estado inicio = GetEstado();
    QList<QUndoStack*> hechos, deshechos;
    QSet<const QUndoStack*> caducos; ///< a rename elsewhere has ended steps of theirs
    const auto caduca = [&] {
        for (const auto& ventana : ventanas)
            for (int i = 0; i < ventana->GetUndoStack()->count(); ++i)
                if (ventana->GetUndoStack()->command(i)->isObsolete())
                    caducos.insert(ventana->GetUndoStack());
    };
    const int cuantos = qEnvironmentVariableIsSet("SEMILLAS") ? 500 : 60;
    for (int n = 0; n < cuantos; ++n, ++m_paso) {
        ZCMapObjetoEditView* ventana = ventanas.at(size_t(Azar(int(ventanas.size())))).get();
        QUndoStack* pila = ventana->GetUndoStack();
        const int antes = pila->index();
        QString que;
        switch (Azar(8)) {
        case 0:
            if (hechos.isEmpty())
                continue;
            que = QStringLiteral("deshace ") + hechos.last()->undoText();
            hechos.last()->undo();
            deshechos.append(hechos.takeLast());
            break;
        case 1:
            if (deshechos.isEmpty() || !deshechos.last()->canRedo())
                continue;
            que = QStringLiteral("rehace ") + deshechos.last()->redoText();
            deshechos.last()->redo();
            hechos.append(deshechos.takeLast());
            break;
        case 2:
        case 3: {
            const ZCMapObjeto* objeto = ventana->GetMapObjeto();
            const QList<EMITipoMapObjeto> kinds = objeto->GetTiposSubcajas();
            const EMITipoMapObjeto kind = kinds.value(Azar(kinds.size()), moNinguno);
            if (kind != moNinguno)
                ventana->SelectMapObjeto(objeto->GetObjetoEn(kind, Azar(objeto->GetNumeroObjetos(kind))));
            que = QStringLiteral("elige");
            break;
        }
        case 4:
        case 5: que = Escribe(ventana); break;
        default: que = Ordena(ventana); break;
        }
        if (pila->index() > antes && !que.startsWith(QLatin1String("rehace"))) {
            QVERIFY2(pila->index() == antes + 1, qPrintable(que + " makes two steps"));
            hechos.append(pila);
            deshechos.clear();
        }
        caduca();
        QCoreApplication::processEvents();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        const QString nombre =
            QStringLiteral("%1, %2: %3").arg(n).arg(ventana->GetMapObjeto()->GetFullID().GetTexto(), que);
        if (qEnvironmentVariableIsSet("CUENTA"))
            qInfo("%s", qPrintable(nombre));
        for (const auto& una : ventanas)
            if (const QStringList visto = Muestra(una.get(), false), nuevo = Muestra(una.get(), true); visto != nuevo)
                QFAIL(qPrintable(nombre + " is not seen in " + una->GetMapObjeto()->GetFullID().GetTexto() + ": " +
                                 Distinto(visto, nuevo)));
    }
    while (!hechos.isEmpty())
        hechos.takeLast()->undo();
    QCoreApplication::processEvents();
    const Estado fin = GetEstado();
    if (caducos.isEmpty())
        QCOMPARE(fin.keys(), inicio.keys());
    for (const auto& ventana : ventanas) {
        const ZCMapObjeto* objeto = ventana->GetMapObjeto();
        const QString nombre = QStringLiteral("%1 %2").arg(objeto->GetTipo()).arg(objeto->GetFullID().GetTexto());
        if (!caducos.contains(ventana->GetUndoStack()))
            QVERIFY2(fin.value(nombre) == inicio.value(nombre), qPrintable(nombre));
    }
}

QTEST_MAIN(TestDatosAzar)
#include "tst_datos_azar.moc"
