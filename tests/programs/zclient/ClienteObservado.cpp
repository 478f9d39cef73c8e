#include "tests/programs/zclient/ClienteObservado.h"

#include "basegui/grid/GridTableView.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaModel.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QLineEdit>
#include <QMainWindow>
#include <QMenuBar>
#include <QQuickItem>
#include <QQuickWidget>
#include <QQuickWindow>
#include <QSocketNotifier>
#include <QStatusBar>
#include <QTabBar>
#include <QTableView>
#include <QTextEdit>

#include <cstdio>
#include <unistd.h>

#define main EmpiezaCliente
#include "programs/zclient/main.cpp"
#undef main

namespace {

QString Lugar(const QWidget* widget, const QPoint& donde)
{
    const QPoint p = widget->mapToGlobal(donde);
    return QStringLiteral("%1 %2").arg(p.x()).arg(p.y());
}

QString Centro(const QWidget* widget)
{
    return widget && widget->isVisible() ? Lugar(widget, widget->rect().center()) : QString();
}

QWidget* Ventana()
{
    QWidget* modal = QApplication::activeModalWidget();
    return modal ? modal : QApplication::activeWindow();
}

QWidget* Campo(const QString& id)
{
    const auto formularios =
        Ventana() ? Ventana()->findChildren<ZCPVControlFormulario*>() : QList<ZCPVControlFormulario*>();
    for (ZCPVControlFormulario* formulario : formularios)
        if (QWidget* campo = formulario->isVisible() ? formulario->GetControl(ZCIdentificadorPrimario(id)) : nullptr)
            return campo;
    return nullptr;
}

QString Escrito(const QWidget* editor)
{
    if (const auto* pagina = qobject_cast<const QQuickWidget*>(editor)) {
        const QQuickItem* pieza = pagina->quickWindow()->activeFocusItem();
        return pieza ? pieza->property("text").toString() : QString();
    }
    if (const auto* lista = qobject_cast<const QComboBox*>(editor))
        return lista->currentText();
    const auto* linea = qobject_cast<const QLineEdit*>(editor);
    if (!linea && editor)
        linea = editor->findChild<QLineEdit*>();
    if (!linea)
        return {};
    return linea->hasSelectedText() ? linea->text().left(linea->selectionStart()) : linea->text();
}

QString Responde(const QString& que, const QString& texto)
{
    const QWidget* ventana = Ventana();
    if (que == "ventana")
        return ventana ? ventana->metaObject()->className() : "";
    if (que == "titulo") {
        const auto* principal = qobject_cast<const ZCClientWindow*>(ventana);
        return principal && principal->GetCurrentView() ? principal->GetCurrentView()->m_szTitulo : QString();
    }
    if (que == "columna") {
        for (const QWidget* w = QApplication::focusWidget(); w; w = w->parentWidget())
            if (w->parentWidget() && w->parentWidget()->objectName() == "qt_scrollarea_viewport")
                return w->objectName();
        return {};
    }
    if (que == "campo")
        return Centro(Campo(texto));
    if (que == "fondo") {
        for (QWidget* w = Campo(texto); w; w = w->parentWidget())
            if (qobject_cast<ZCPVControlFormulario*>(w))
                return Lugar(w, {3, 3});
        return {};
    }
    if (que == "texto") {
        const QWidget* campo = Campo(texto);
        if (const auto* largo = campo ? campo->findChild<QTextEdit*>() : nullptr)
            return largo->toPlainText().simplified();
        const auto* linea = qobject_cast<const QLineEdit*>(campo);
        if (!linea && campo)
            linea = campo->findChild<QLineEdit*>();
        return linea ? linea->text() : QString();
    }
    if (que == "estado") {
        const auto* principal = qobject_cast<const ZCClientWindow*>(ventana);
        return principal ? principal->statusBar()->currentMessage() : QString();
    }
    if (que == "pestana") {
        for (const QTabBar* barra : ventana ? ventana->findChildren<QTabBar*>() : QList<QTabBar*>())
            for (int i = 0; barra->isVisible() && i < barra->count(); ++i)
                if (barra->tabText(i).remove('&') == texto)
                    return Lugar(barra, barra->tabRect(i).center());
        return {};
    }
    if (que == "fila") {
        const auto* principal = qobject_cast<const ZCClientWindow*>(ventana);
        const ZCViewMapVision* vista = principal ? principal->GetCurrentView() : nullptr;
        const auto* tabla = vista ? vista->findChild<QTableView*>() : nullptr;
        const QModelIndex celda = tabla ? tabla->model()->index(texto.toInt(), 1) : QModelIndex();
        if (!celda.isValid() || celda.data() == QVariant("..."))
            return {};
        return Lugar(tabla->viewport(), tabla->visualRect(celda).center());
    }
    if (que == "celda") {
        const auto rejillas = ventana ? ventana->findChildren<ZCPVControlRejilla*>() : QList<ZCPVControlRejilla*>();
        for (const ZCPVControlRejilla* rejilla : rejillas) {
            const ZCRejillaModel* modelo = rejilla->isVisible() ? rejilla->GetModelo() : nullptr;
            const auto* tabla = rejilla->findChild<QTableView*>();
            for (int i = 0; modelo && i < modelo->columnCount(); ++i) {
                const QModelIndex celda = modelo->index(texto.section(' ', 0, 0).toInt(), i);
                if (celda.isValid() &&
                    modelo->GetObjetoColumna(i)->GetIdentificador().GetTexto() == texto.section(' ', 1))
                    return Lugar(tabla->viewport(), tabla->visualRect(celda).center());
            }
        }
        return {};
    }
    if (que == "vista") {
        const auto* principal = qobject_cast<const ZCClientWindow*>(ventana);
        return principal ? Centro(principal->GetCurrentView()) : QString();
    }
    if (que == "cabecera") {
        const auto tablas = ventana ? ventana->findChildren<Qtitan::GridTableView*>() : QList<Qtitan::GridTableView*>();
        for (const Qtitan::GridTableView* tabla : tablas)
            if (tabla->isVisible())
                return Lugar(tabla, QPoint(60, 45)); // below what it is grouped by
        return {};
    }
    if (que == "menu") {
        // One that has dropped down, or the bar.
        const auto lugar = [&](const auto* menu) {
            for (QAction* accion : menu ? menu->actions() : QList<QAction*>())
                if (accion->text().remove('&') == texto)
                    return Lugar(menu, menu->actionGeometry(accion).center());
            return QString();
        };
        const QWidget* abierto = QApplication::activePopupWidget();
        return abierto ? lugar(qobject_cast<const QMenu*>(abierto))
                       : lugar(ventana ? ventana->findChild<QMenuBar*>() : nullptr);
    }
    if (que == "escrito")
        return Escrito(ventana ? ventana->focusWidget() : nullptr);
    if (que == "filas") {
        const auto vistas = ventana ? ventana->findChildren<ZCPVControlCeldas*>() : QList<ZCPVControlCeldas*>();
        QStringList filas;
        for (const ZCPVControlCeldas* vista : vistas)
            if (const auto* tabla = vista->isVisible() ? vista->findChild<QAbstractItemView*>() : nullptr)
                for (int i = 0; i < tabla->model()->rowCount(); ++i)
                    if (i != tabla->currentIndex().row() || !tabla->indexWidget(tabla->currentIndex()))
                        filas << tabla->model()->index(i, 0).data().toString();
        return filas.join(' ').trimmed();
    }
    if (que == "foto")
        return ventana && const_cast<QWidget*>(ventana)->grab().save(texto) ? "si" : "no";
    for (const QAbstractButton* boton : ventana ? ventana->findChildren<QAbstractButton*>() : QList<QAbstractButton*>())
        if (boton->isVisible() && boton->isEnabled() && boton->text().remove('&') == texto)
            return Centro(boton);
    return {};
}

void Escucha()
{
    if (!qEnvironmentVariableIsSet("ZCLIENT_DIRECCION"))
        return;
    auto* entrada = new QSocketNotifier(STDIN_FILENO, QSocketNotifier::Read, qApp);
    QObject::connect(entrada, &QSocketNotifier::activated, entrada, [] {
        static QByteArray leido;
        char bytes[1000];
        const ssize_t n = read(STDIN_FILENO, bytes, sizeof bytes);
        if (n <= 0)
            _exit(0); // who has started it is gone
        leido.append(bytes, int(n));
        for (int fin; (fin = leido.indexOf('\n')) >= 0; leido.remove(0, fin + 1)) {
            const QString linea = QString::fromUtf8(leido.left(fin));
            std::printf(
                "=%s\n",
                Responde(linea.section(QLatin1Char(32), 0, 0), linea.section(QLatin1Char(32), 1)).toUtf8().constData());
            std::fflush(stdout);
        }
    });
}
Q_COREAPP_STARTUP_FUNCTION(Escucha)

} // namespace

int ClienteObservado::Atiende(int argc, char** argv) { return EmpiezaCliente(argc, argv); }
