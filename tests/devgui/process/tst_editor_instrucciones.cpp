#include "basegui/app/ZCMainWindow.h"
#include "basegui/editors/ZCComboTree.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/process/ListadoProceso.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/runner/RegistrosDeRibera.h"

#include <QAbstractButton>
#include <QAbstractItemModelTester>
#include <QAction>
#include <QApplication>
#include <QComboBox>
#include <QLineEdit>
#include <QRandomGenerator>
#include <QScrollArea>
#include <QSpinBox>
#include <QtTest>

#include <functional>

using HaceEnVentana = std::function<void(ZCMapInstruccionesEditView*)>;
Q_DECLARE_METATYPE(HaceEnVentana)

/// Somebody writes the processes of the sample solution, with the keyboard.
class TestEditorInstrucciones : public QObject
{
    Q_OBJECT

public slots:
    void Anota(const QString& texto, int) { m_mensajes.append(texto); }

private slots:
    void initTestCase();
    void byKeyboardAlone();
    void lookingChangesNothing();
    void nothingTypedIsLost_data();
    void nothingTypedIsLost();
    void escapeTakesBackWhatIsTyped();
    void aLineIsEditedInItsRow();
    void whatHasTheKeyboardIsInSight();
    void aFormulaHasItsDialog();
    void commandsAtRandom();
    void inABoxOfSomebodyElse();
    void breakpointsBelongToNoStep();
    void variablesStayWithTheirLines();
    void aNewArrayIsOne();
    void theListing();
    void theDayRunsWithThem();

private:
    /// All lists of the solution that the window edits.
    QList<ZCMapObjeto*> GetListas() const;
    std::unique_ptr<ZCMapInstruccionesEditView> Abre(ZCMapObjeto*);
    static ZCInstruccionesTreeView* GetArbol(const QWidget& ventana)
    {
        return ventana.findChild<ZCInstruccionesTreeView*>();
    }

    Solucion m_solucion{};
    ZCMainWindow* m_ventana = nullptr;
    QStringList m_mensajes;
    QMap<QString, QByteArray> m_reescritas; ///< the boxes, with their lists written anew
};

static QByteArray FlujoDe(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

/// Of a list the first choice is what an empty parameter means.
static QString ValorDe(const ZCMapObjeto* linea, int n)
{
    const QString valor = GetParamInstruccion(linea, n);
    return valor == QLatin1String("0") && linea->ResuelveTipoEditorPropiedad(n) == teLista ? QString() : valor;
}

/// What lines say, whatever they are called.
static QString TextoDe(const ZCMapObjeto* dueno, const QString& sangria = {})
{
    QString texto;
    const ZCSublista* lineas = dueno->GetSublista(moInstruccion);
    for (int i = 0; lineas && i < lineas->size(); ++i) {
        const ZCMapObjeto* o = lineas->at(i);
        texto += sangria + QString::number(GetComandoInstruccion(o));
        for (int n = 1; n <= 6; ++n)
            texto += QLatin1Char('|') + ValorDe(o, n);
        texto += QLatin1Char('\n') + TextoDe(o, sangria + QLatin1String("  "));
    }
    return texto;
}

void TestEditorInstrucciones::initTestCase()
{
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_ventana = new ZCMainWindow(QStringLiteral("tst_editor_instrucciones"));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

QList<ZCMapObjeto*> TestEditorInstrucciones::GetListas() const
{
    QList<ZCMapObjeto*> listas;
    const std::function<void(const ZCContenedorMapObjetos*)> busca = [&](const ZCContenedorMapObjetos* donde) {
        for (EMITipoMapObjeto kind : donde->GetTiposSubcajas()) {
            for (ZCMapObjeto* objeto : *donde->GetSubcaja(kind)) {
                if (objeto->GetNumeroObjetos(moInstruccion) > 0 && kind != moInstruccion && HayEditor(kind) &&
                    GetLenguajeScript(objeto) == 0)
                    listas.append(objeto);
                busca(objeto);
            }
        }
    };
    busca(m_solucion.datos);
    busca(m_solucion.aplicacion);
    return listas;
}

std::unique_ptr<ZCMapInstruccionesEditView> TestEditorInstrucciones::Abre(ZCMapObjeto* objeto)
{
    auto ventana = std::make_unique<ZCMapInstruccionesEditView>(objeto);
    ventana->resize(700, 700);
    ventana->show();
    QApplication::setActiveWindow(ventana.get());
    GetArbol(*ventana)->setFocus();
    return ventana;
}

// Keys go to whoever has the keyboard.

static void Pulsa(int tecla, Qt::KeyboardModifiers modificadores = Qt::NoModifier)
{
    QTest::keyClick(QApplication::focusWidget(), Qt::Key(tecla), modificadores);
}

static void Escribe(const QString& texto)
{
    for (const QChar& letra : texto) {
        QWidget* donde = QApplication::focusWidget();
        QKeyEvent abajo(QEvent::KeyPress, 0, Qt::NoModifier, letra);
        QKeyEvent arriba(QEvent::KeyRelease, 0, Qt::NoModifier, letra);
        QApplication::sendEvent(donde, &abajo);
        QApplication::sendEvent(donde, &arriba);
    }
}

/// Letters lead near it, arrows to it.
static bool EligeEnLista(QComboBox* lista, int fila)
{
    if (fila < 0)
        return false;
    Escribe(lista->itemText(fila));
    for (int i = 0; i < lista->count() && lista->currentIndex() != fila; ++i)
        Pulsa(lista->currentIndex() < fila ? Qt::Key_Down : Qt::Key_Up);
    return lista->currentIndex() == fila;
}

/// Arrows open the branches that lead to it.
static bool EligeEnArbol(ZCComboTree* lista, const QString& valor, EMITipoDeDato tipo)
{
    const auto total = ZCMapDelegate::StringVariableToVariant(valor, tipo).value<ZCIdentificadorTotal>();
    const auto* modelo = qobject_cast<const ZCMapItemsPropiedadModel*>(lista->model());
    const QModelIndex buscado = modelo ? modelo->GetIndexObjeto(total.GetMapObjeto()) : QModelIndex();
    const bool hay = buscado.isValid();
    Pulsa(Qt::Key_Space);
    QTreeView* arbol = lista->GetTreeView();
    for (int i = 0; buscado.isValid() && i < 500; ++i) {
        const QModelIndex actual = arbol->currentIndex();
        if (actual == buscado.siblingAtColumn(actual.column()))
            break;
        bool dentro = false;
        for (QModelIndex padre = buscado.parent(); padre.isValid(); padre = padre.parent())
            dentro = dentro || padre == actual.siblingAtColumn(0);
        QTest::keyClick(arbol, dentro && !arbol->isExpanded(actual) ? Qt::Key_Right : Qt::Key_Down);
    }
    QTest::keyClick(arbol, Qt::Key_Return);
    return hay; // the model is another one by now
}

/// The value of parameter n, in the editor that has the keyboard.
static bool EscribeParametro(const ZCMapObjeto* linea, int n, const QString& valor)
{
    QWidget* donde = QApplication::focusWidget();
    const EMITipoDeDato tipo = linea->ResuelveTipoDeDatoPropiedad(n);
    if (auto* lista = qobject_cast<QComboBox*>(donde); lista && !lista->isEditable()) {
        if (auto* arbol = qobject_cast<ZCComboTree*>(lista))
            return EligeEnArbol(arbol, valor, tipo);
        Pulsa(Qt::Key_Home); // a long list is filled at the first key
        int fila = -1;
        for (int i = 0; i < lista->count(); ++i)
            if (ZCMapDelegate::VariantToStringVariable(lista->itemData(i), tipo) == valor)
                fila = i;
        return EligeEnLista(lista, fila);
    }
    if (auto* numero = qobject_cast<QSpinBox*>(donde)) {
        numero->selectAll();
        Escribe(valor);
        return true;
    }
    QString mostrado = valor;
    if (tipo == tdFormula)
        ZCFormula::CambiaIdCajaPorNombreCaja(valor, mostrado);
    Pulsa(Qt::Key_A, Qt::ControlModifier);
    Escribe(mostrado);
    return true;
}

/// What a line was, to be written again.
struct LineaEscrita
{
    int comando;
    QStringList parametros;
    QVector<LineaEscrita> bloque;
};

static QVector<LineaEscrita> LeeLineas(const ZCMapObjeto* dueno)
{
    QVector<LineaEscrita> lineas;
    const ZCSublista* lista = dueno->GetSublista(moInstruccion);
    for (int i = 0; lista && i < lista->size(); ++i) {
        LineaEscrita linea{GetComandoInstruccion(lista->at(i)), {}, LeeLineas(lista->at(i))};
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(lista->at(i)); ++n)
            linea.parametros.append(ValorDe(lista->at(i), n));
        lineas.append(linea);
    }
    return lineas;
}

static QString EscribeLineas(ZCInstruccionesTreeView* arbol, const QVector<LineaEscrita>& lineas, bool hayPrimera)
{
    const auto* modelo = qobject_cast<const ZCMapInstruccionesModel*>(arbol->model());
    for (const LineaEscrita& linea : lineas) {
        if (!hayPrimera)
            Pulsa(Qt::Key_Return, Qt::ControlModifier);
        hayPrimera = false;
        const QPersistentModelIndex fila(arbol->currentIndex().siblingAtColumn(0));
        Pulsa(Qt::Key_Return);
        auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
        if (!comandos)
            return QStringLiteral("no keyboard in the panel");
        if (comandos->findData(linea.comando) < 0) {
            // It comes from elsewhere, and takes the place of the new line.
            Pulsa(Qt::Key_Return);
            qobject_cast<ZCMapInstruccionesEditView*>(arbol->window())->Pegar(false);
            Pulsa(Qt::Key_Up);
            Pulsa(Qt::Key_Delete);
            if (GetComandoInstruccion(modelo->GetInstruccion(arbol->currentIndex())) != linea.comando)
                return QStringLiteral("command %1 is not in the clipboard").arg(linea.comando);
            continue;
        }
        if (comandos->currentData().toInt() != linea.comando &&
            !EligeEnLista(comandos, comandos->findData(linea.comando)))
            return QStringLiteral("no command %1").arg(linea.comando);
        Pulsa(Qt::Key_Tab);
        const ZCMapObjeto* o = modelo->GetInstruccion(fila);
        for (int n = 1; n <= linea.parametros.size(); ++n) {
            const QString& valor = linea.parametros.at(n - 1);
            if (ValorDe(o, n) != valor && !EscribeParametro(o, n, valor)) {
                QStringList ofrecidos;
                const auto* lista = qobject_cast<QComboBox*>(QApplication::focusWidget());
                for (int i = 0; lista && i < lista->count(); ++i)
                    ofrecidos.append(lista->itemText(i));
                return QStringLiteral("%1: parameter %2 is not \"%3\", there is %4")
                    .arg(GetDescripcionComandoInstruccion(o), QString::number(n), valor,
                         ofrecidos.join(QLatin1Char('|')));
            }
            Pulsa(Qt::Key_Tab);
            if (ValorDe(o, n) != valor)
                return QStringLiteral("%1: parameter %2 became \"%3\" instead of \"%4\"")
                    .arg(GetDescripcionComandoInstruccion(o), QString::number(n), GetParamInstruccion(o, n), valor);
        }
        Pulsa(Qt::Key_Return);
        if (QApplication::focusWidget() != arbol)
            return QStringLiteral("no way back to the tree");
        if (linea.bloque.isEmpty())
            continue;
        Pulsa(Qt::Key_Down); // the first line of the block is there
        const QString error = EscribeLineas(arbol, linea.bloque, true);
        if (!error.isEmpty())
            return error;
        for (int i = 0; i < 20 && arbol->currentIndex().siblingAtColumn(0) != fila; ++i)
            Pulsa(Qt::Key_Left);
    }
    return {};
}

void TestEditorInstrucciones::byKeyboardAlone()
{
    const QList<ZCMapObjeto*> listas = GetListas();
    QVERIFY(listas.size() >= 5);
    // Offered only below a form: whoever wants it in a process writes it there, and copies it.
    ZCMapObjeto* factura = m_solucion.aplicacion->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    ZCMapObjeto* manejador = factura->NewObjeto(moEventoSlot);
    {
        const auto ventana = Abre(manejador);
        const QString error = EscribeLineas(GetArbol(*ventana), {{ciInterfazDoAltaModificacion, {}, {}}}, false);
        QVERIFY2(error.isEmpty(), qPrintable(error));
        ventana->Copiar();
    }
    factura->DeleteObjeto(manejador);
    for (ZCMapObjeto* lista : listas) {
        const QString nombre = lista->GetFullID().GetTexto() + QLatin1Char(' ') + lista->GetIdentificador().GetTexto();
        const QString original = TextoDe(lista);
        const QVector<LineaEscrita> lineas = LeeLineas(lista);
        const int variables = lista->GetObjetoPrincipal()->GetNumeroObjetos(moVariable);
        lista->DeleteAllObjetos(moInstruccion);
        const auto ventana = Abre(lista);
        const QString error = EscribeLineas(GetArbol(*ventana), lineas, false);
        QVERIFY2(error.isEmpty(), qPrintable(nombre + QLatin1String(": ") + error));
        if (TextoDe(lista) != original)
            QFAIL(qPrintable(nombre + QLatin1Char('\n') + TextoDe(lista) + QLatin1String("\ninstead of\n") + original));
        QCOMPARE(lista->GetObjetoPrincipal()->GetNumeroObjetos(moVariable), variables);
    }
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        m_reescritas.insert(caja->GetIdentificador(), DatosDeCaja(caja));
}

void TestEditorInstrucciones::lookingChangesNothing()
{
    for (ZCMapObjeto* lista : GetListas()) {
        // A command that does not fit its place, and an object that is not there.
        ZCMapObjeto* rara = lista->NewObjeto(moInstruccion);
        rara->SetDataPropiedadOnly(Instruccion_Comando, qint16(ciCargarLista));
        rara->SetDataPropiedadOnly(Instruccion_Parametro1, QStringLiteral("NO_ESTA@OTRA"));
        const QByteArray antes = FlujoDe(lista->GetObjetoPrincipal());
        const auto ventana = Abre(lista);
        ZCInstruccionesTreeView* arbol = GetArbol(*ventana);
        Pulsa(Qt::Key_Home);
        for (int i = 0; i < 200; ++i) {
            const QModelIndex fila = arbol->currentIndex();
            Pulsa(Qt::Key_Return);
            for (int n = 0; n < 7; ++n)
                Pulsa(Qt::Key_Tab);
            Pulsa(Qt::Key_Return);
            QCOMPARE(QApplication::focusWidget(), arbol);
            Pulsa(Qt::Key_Down);
            if (arbol->currentIndex() == fila)
                break;
        }
        QCOMPARE(ventana->GetUndoStack()->count(), 0);
        QVERIFY(FlujoDe(lista->GetObjetoPrincipal()) == antes);
        lista->DeleteObjeto(rara);
    }
}

void TestEditorInstrucciones::nothingTypedIsLost_data()
{
    QTest::addColumn<HaceEnVentana>("hace");
    const auto accion = [](const char* texto) {
        return HaceEnVentana([texto](ZCMapInstruccionesEditView* ventana) {
            for (QAction* accion : ventana->findChildren<QAction*>())
                if (accion->text() == QString::fromUtf8(texto))
                    accion->trigger();
        });
    };
    QTest::newRow("another line") << HaceEnVentana(
        [](auto* ventana) { GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0)); });
    QTest::newRow("a new line") << accion("Añadir línea");
    QTest::newRow("a breakpoint") << accion("Conmutar punto de interrupción");
    QTest::newRow("save") << HaceEnVentana([](auto* ventana) { GuardaLoTecleado(ventana); });
    QTest::newRow("Return") << HaceEnVentana([](auto*) { Pulsa(Qt::Key_Return); });
    QTest::newRow("the end of the window") << HaceEnVentana([](auto* ventana) { ventana->close(); });
    QTest::newRow("Tab") << HaceEnVentana([](auto*) { Pulsa(Qt::Key_Tab); });
    QTest::newRow("undo and redo") << HaceEnVentana([](auto* ventana) {
        GuardaLoTecleado(ventana);
        ventana->GetUndoStack()->undo();
        ventana->GetUndoStack()->redo();
    });
    QTest::newRow("a change elsewhere") << HaceEnVentana([](auto* ventana) {
        ZCMapObjeto* objeto = ventana->GetMapObjeto();
        {
            const Anuncio anuncio = Anuncio::Modificacion(objeto, pcComentarios);
            objeto->SetComentarios(QStringLiteral("otro"));
        }
        QCoreApplication::processEvents();
        GuardaLoTecleado(ventana);
    });
}

void TestEditorInstrucciones::nothingTypedIsLost()
{
    QFETCH(const HaceEnVentana, hace);
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciMensaje);
    const auto ventana = Abre(proceso);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(1, 0));
    Pulsa(Qt::Key_Return);
    Pulsa(Qt::Key_Tab);
    Escribe(QStringLiteral("\"hola\""));
    hace(ventana.get());
    QCOMPARE(GetParamInstruccion(proceso->GetObjetoEn(moInstruccion, 1), 1), QStringLiteral("\"hola\""));
}

void TestEditorInstrucciones::escapeTakesBackWhatIsTyped()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciIf);
    const auto ventana = Abre(proceso);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0));
    Pulsa(Qt::Key_Return);
    auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
    QVERIFY(comandos);
    Pulsa(Qt::Key_Up); // a command without a block
    QVERIFY(comandos->currentData().toInt() != ciIf);
    Pulsa(Qt::Key_Escape);
    QCOMPARE(comandos->currentData().toInt(), int(ciIf));
    Pulsa(Qt::Key_Tab);
    const QWidget* parametro = QApplication::focusWidget();
    Escribe(QStringLiteral("\"no\""));
    Pulsa(Qt::Key_Escape);
    QCoreApplication::processEvents();
    QCOMPARE(QApplication::focusWidget(), parametro);
    Pulsa(Qt::Key_Return);
    QCOMPARE(GetParamInstruccion(linea, 1), QString());
    QCOMPARE(ventana->GetUndoStack()->count(), 0);
}

void TestEditorInstrucciones::aLineIsEditedInItsRow()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    const auto ventana = Abre(proceso);
    ZCInstruccionesTreeView* arbol = GetArbol(*ventana);
    arbol->setColumnHidden(ZCMapInstruccionesModel::colComando, false);
    arbol->setColumnWidth(ZCMapInstruccionesModel::colDescripcion, 100);
    const QModelIndex celda = arbol->model()->index(0, ZCMapInstruccionesModel::colComando);
    arbol->setCurrentIndex(celda);
    arbol->edit(celda);
    auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
    QVERIFY(comandos && arbol->isAncestorOf(comandos));
    QVERIFY(EligeEnLista(comandos, comandos->findData(int(ciMensaje))));
    Pulsa(Qt::Key_Tab);
    QVERIFY(arbol->isAncestorOf(QApplication::focusWidget()));
    Escribe(QStringLiteral("\"hola\""));
    Pulsa(Qt::Key_Return);
    QCoreApplication::processEvents();
    QCOMPARE(GetComandoInstruccion(linea), ciMensaje);
    QCOMPARE(GetParamInstruccion(linea, 1), QStringLiteral("\"hola\""));
    QCOMPARE(QApplication::focusWidget(), arbol);
}

void TestEditorInstrucciones::whatHasTheKeyboardIsInSight()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciMensaje);
    const auto ventana = Abre(proceso);
    ventana->resize(700, 500);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0));
    Pulsa(Qt::Key_Return);
    QWidget* zona = ventana->findChild<QScrollArea*>()->viewport();
    for (int i = 0; i < 5; ++i) { // round, and back to the command
        Pulsa(Qt::Key_Tab);
        QCoreApplication::processEvents();
        const QWidget* donde = QApplication::focusWidget();
        QTRY_VERIFY_WITH_TIMEOUT(
            zona->rect().contains(donde->mapTo(zona, donde->rect().center() + QPoint(0, donde->height() / 3))), 500);
    }
}

void TestEditorInstrucciones::aFormulaHasItsDialog()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciMensaje);
    const auto ventana = Abre(proceso);
    bool hayBoton = false;
    for (const auto* editor : ventana->findChildren<ZFormulaEditBrowser*>())
        for (const auto* boton : editor->findChildren<QAbstractButton*>())
            hayBoton = hayBoton || boton->isVisible();
    QVERIFY(hayBoton);
}

void TestEditorInstrucciones::commandsAtRandom()
{
    QRandomGenerator azar(7);
    const auto uno = [&](int hasta) { return int(azar.bounded(quint32(qMax(1, hasta)))); };
    QList<ZCMapObjeto*> listas = GetListas();
    std::vector<std::unique_ptr<ZCMapInstruccionesEditView>> ventanas;
    QHash<const ZCMapObjeto*, QString> antes;
    for (int i = 0; i < 3; ++i) {
        ZCMapObjeto* lista = listas.takeAt(uno(listas.size()));
        antes.insert(lista, TextoDe(lista));
        ventanas.push_back(Abre(lista));
    }
    const char* const ordenes[] = {"Añadir línea", "Insertar línea", "Borrar línea", "Activar/Desactivar línea",
                                   "Conmutar punto de interrupción"};
    for (int paso = 0; paso < 1500; ++paso) {
        ZCMapInstruccionesEditView* ventana = ventanas[std::size_t(uno(3))].get();
        ZCInstruccionesTreeView* arbol = GetArbol(*ventana);
        auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(arbol->model());
        QModelIndex fila;
        for (int nivel = uno(3); nivel >= 0 && modelo->rowCount(fila) > 0; --nivel)
            fila = modelo->index(uno(modelo->rowCount(fila)), 0, fila);
        const int pasos = ventana->GetUndoStack()->index();
        switch (uno(6)) {
        case 0: ventana->GetUndoStack()->undo(); break;
        case 1: ventana->GetUndoStack()->redo(); break;
        case 2: modelo->setData(fila.siblingAtColumn(1), uno(ciNumeroDeComandos)); break;
        case 3: modelo->setData(fila.siblingAtColumn(2 + uno(6)), QStringLiteral("V%1").arg(uno(20))); break;
        default: {
            ventana->Select(fila);
            const QString orden = QString::fromUtf8(ordenes[uno(std::size(ordenes))]);
            for (QAction* accion : ventana->findChildren<QAction*>())
                if (accion->text() == orden && accion->isEnabled())
                    accion->trigger();
        }
        }
        QVERIFY(ventana->GetUndoStack()->index() <= pasos + 1);
        if (paso % 50)
            continue;
        QCoreApplication::processEvents();
        for (const auto& otra : ventanas) {
            ZCMapInstruccionesModel nuevo;
            nuevo.SetMapObjeto(otra->GetMapObjeto());
            QCOMPARE(printModelProceso(GetArbol(*otra)->model(), {}), printModelProceso(&nuevo, {}));
        }
    }
    for (const auto& ventana : ventanas) {
        while (ventana->GetUndoStack()->canUndo())
            ventana->GetUndoStack()->undo();
        QCOMPARE(TextoDe(ventana->GetMapObjeto()), antes.value(ventana->GetMapObjeto()));
    }
}

void TestEditorInstrucciones::inABoxOfSomebodyElse()
{
    ZCMapObjeto* lista = GetListas().first();
    const auto ventana = Abre(lista);
    const QByteArray antes = FlujoDe(lista);
    struct DeOtro
    {
        explicit DeOtro(const Solucion& solucion) : m_solucion(solucion) { Pon(false); }
        ~DeOtro() { Pon(true); }
        void Pon(bool nuestra) const
        {
            m_solucion.datos->SetBloqueada(nuestra);
            m_solucion.aplicacion->SetBloqueada(nuestra);
        }
        const Solucion& m_solucion;
    };
    const DeOtro deOtro(m_solucion);
    ventana->Select(lista->GetObjetoEn(moInstruccion, 0));
    for (const char* orden : {"Añadir línea", "Insertar línea", "Borrar línea", "Activar/Desactivar línea",
                              "Conmutar punto de interrupción"}) {
        m_mensajes.clear();
        for (QAction* accion : ventana->findChildren<QAction*>())
            if (accion->text() == QString::fromUtf8(orden) && accion->isEnabled())
                accion->trigger();
        if (m_mensajes.size() != 1)
            QFAIL(qPrintable(QString::fromUtf8(orden) + m_mensajes.join(QLatin1Char('|'))));
    }
    // In the panel: another command, and another parameter.
    m_mensajes.clear();
    GetArbol(*ventana)->setFocus();
    Pulsa(Qt::Key_Return);
    Pulsa(Qt::Key_Down);
    Pulsa(Qt::Key_Tab);
    QCOMPARE(m_mensajes.size(), 1);
    Escribe(QStringLiteral("x"));
    Pulsa(Qt::Key_Return);
    QCOMPARE(m_mensajes.size(), 2);
    QCOMPARE(QApplication::focusWidget(), GetArbol(*ventana));
    QVERIFY(FlujoDe(lista) == antes);
}

void TestEditorInstrucciones::breakpointsBelongToNoStep()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    for (int i = 0; i < 3; ++i)
        proceso->NewObjeto(moInstruccion);
    const auto ventana = Abre(proceso);
    auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(GetArbol(*ventana)->model());
    modelo->setData(modelo->index(0, 1), int(ciRem));
    modelo->toggleBreakPoint(modelo->index(2, ZCMapInstruccionesModel::colPunto));
    ventana->GetUndoStack()->undo();
    QCOMPARE(GetComandoInstruccion(proceso->GetObjetoEn(moInstruccion, 0)), ciLibre);
    QVERIFY(proceso->GetObjetoEn(moInstruccion, 2)->TieneEstilo(eoPuntoInterrupcion));
    QVERIFY(modelo->hasBreakPoints());
}

void TestEditorInstrucciones::variablesStayWithTheirLines()
{
    ZCMapObjeto* formulario = m_solucion.aplicacion->NewObjeto(moFormulario);
    ZCMapObjeto* manejador = formulario->NewObjeto(moEventoSlot);
    const ZCIdentificadorPrimario id = manejador->GetIdentificador();
    manejador->NewObjeto(moInstruccion);
    const auto ventana = Abre(manejador);
    {
        const PasoEdicion paso(m_ventana->GetUndoStack(), formulario, QStringLiteral("comentarios"));
        formulario->SetComentarios(QStringLiteral("otro"));
    }
    auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(GetArbol(*ventana)->model());
    modelo->setData(modelo->index(0, 1), int(ciSetVariableLocal));
    modelo->setData(modelo->index(0, 2), QStringLiteral("TOTAL"));
    modelo->toggleBreakPoint(modelo->index(0, ZCMapInstruccionesModel::colPunto));
    QVERIFY(formulario->GetObjeto(moVariable, QLatin1String("TOTAL")));
    m_ventana->GetUndoStack()->undo(); // of the form, as it was before the line
    QCOMPARE(formulario->GetComentarios(), QString());
    QVERIFY(formulario->GetObjeto(moVariable, QLatin1String("TOTAL")));
    const ZCMapObjeto* linea = formulario->GetObjeto(moEventoSlot, id)->GetObjetoEn(moInstruccion, 0);
    QCOMPARE(GetParamInstruccion(linea, 1), QStringLiteral("TOTAL"));
    QVERIFY(linea->TieneEstilo(eoPuntoInterrupcion));
    QCOMPARE(modelo->GetInstruccion(modelo->index(0, 0)), linea);
    m_solucion.aplicacion->DeleteObjeto(formulario);
}

void TestEditorInstrucciones::aNewArrayIsOne()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciArrayInsertarItem);
    SetParamInstruccion(linea, 1, QStringLiteral("LISTA"));
    SetParamInstruccion(linea, 4, QStringLiteral("BIEN"));
    QVERIFY(GetArrayVariable(proceso->GetObjeto(moVariable, QLatin1String("LISTA"))));
    QVERIFY(!GetArrayVariable(proceso->GetObjeto(moVariable, QLatin1String("BIEN"))));
}

void TestEditorInstrucciones::theListing()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapInstruccionesModel modelo;
    const QAbstractItemModelTester tester(&modelo, QAbstractItemModelTester::FailureReportingMode::QtTest);
    modelo.SetMapObjeto(proceso);
    const QString cabeza = QStringLiteral(
        "<html><body><h2><img src=\"icono\" width=\"16\" height=\"16\"> <b></h2><table border=\"0\"><tr></tr>");
    const QString pie = QStringLiteral("</table></body></html>");
    QCOMPARE(printModelProceso(&modelo, QStringLiteral("<b>")), cabeza + pie);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciIf);
    ZCMapObjeto* dentro = proceso->GetObjetoEn(moInstruccion, 0)->GetObjetoEn(moInstruccion, 0);
    SetComandoInstruccion(dentro, ciRem);
    SetParamInstruccion(dentro, 1, QStringLiteral("a < b"));
    SetDesactivadaInstruccion(dentro, true);
    modelo.SetMapObjeto(proceso);
    const QString listado = printModelProceso(&modelo, QStringLiteral("<b>"));
    QVERIFY2(listado.contains(QStringLiteral("<tr><td style=\"color:Green\">") + QStringLiteral("&nbsp;").repeated(6) +
                              QStringLiteral("<i>// ")),
             qPrintable(listado));
    QVERIFY(listado.contains(QStringLiteral("a &lt; b")));
}

/// Puts the boxes in the place of those that a server has.
static void Cambia(const Acceso& acceso, const QMap<QString, QByteArray>& cajas)
{
    const QString nombre = QStringLiteral("ribera"), que = QStringLiteral("No se puede cambiar la solución");
    QString desarrollo;
    QList<ZCSitio*> sitios;
    Exige(
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, desarrollo, sitios),
        que);
    qDeleteAll(sitios);
    for (auto i = cajas.cbegin(); i != cajas.cend(); ++i) {
        QByteArray datos;
        Exige(RemotoDevCajaLockAbrir(acceso.url, desarrollo, nombre, i.key(), 0, datos), que);
        ZCMapCaja hay;
        QDataStream s(datos);
        hay.LoadBinaryInfoDir(s);
        ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(i.value());
        caja->SetBloqueada(true);
        caja->SetVersion(hay.GetVersion());
        caja->SetBuild(hay.GetBuild() + 1, QDateTime::currentDateTime());
        Exige(RemotoDevCajaGuardar(acceso.url, desarrollo, nombre, i.key(), true, DatosDeCaja(caja)), que);
    }
    GetEstibador()->CerrarAllCajas();
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = 0;
    if (!RemotoAdminInstalarSolucion(acceso.url, desarrollo, nombre, datos, aplicaciones, &error))
        throw Aviso{GetDescripcionErrorZatp(error)};
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
}

/// Last, since it closes the boxes.
void TestEditorInstrucciones::theDayRunsWithThem()
{
    QCOMPARE(m_reescritas.size(), 2);
    GetEstibador()->CerrarAllCajas();
    GetEstibador()->SetModoEdicion(false);
    QStringList dichos, registros[2];
    for (const bool reescritas : {false, true}) {
        try {
            const QTemporaryDir carpeta;
            const ServidorLocal servidor(carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"));
            QString dicho;
            QTextStream salida(&dicho);
            Instala(servidor.GetAcceso(), salida);
            GetEstibador()->CerrarAllCajas();
            if (reescritas)
                Cambia(servidor.GetAcceso(), m_reescritas);
            Trabaja(servidor.GetAcceso(), salida);
            dichos.append(dicho);
            registros[reescritas] = RegistrosDeRibera(servidor.GetAcceso());
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(aviso.texto));
        }
        GetEstibador()->CerrarAllCajas();
    }
    QCOMPARE(dichos.at(1), dichos.at(0));
    QCOMPARE(registros[1], registros[0]);
}

QTEST_MAIN(TestEditorInstrucciones)
#include "tst_editor_instrucciones.moc"
