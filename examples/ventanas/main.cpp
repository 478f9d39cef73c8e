// Shows the windows of client and development environment, and what is made from the objects of the sample solution. It
// also writes a picture of each without a display: ventanas --pictures DIR [--only NAME] [--scale 2] [--dark]
// [--language en]

#include "examples/ribera/Solucion.h"
#include "examples/ventanas/Ventanas.h"
#include "examples/widgets/Imagenes.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/values/ZCTraductorApp.h"
#include "devgui/shell/ZCApplicationMap.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QListWidget>
#include <QMessageBox>
#include <QScrollArea>
#include <QSplitter>
#include <QTimer>

#include <algorithm>
#include <cstdio>
#include <memory>

// Builds, shows and saves one window after another and returns the exit code of the program.
// Without --only the text in solo is empty, and contains() then accepts every name.
static int HazImagenes(const ListaVentanas& ventanas, const QString& carpeta, const QString& solo)
{
    const QDir dir(carpeta);
    // mkpath(".") makes the folder itself with its missing parents, and also succeeds when it is
    // there already.
    if (!dir.mkpath(QStringLiteral("."))) {
        std::fprintf(stderr, "%s cannot be made\n", qPrintable(carpeta));
        return 1;
    }
    bool bien = true;
    // A modal message runs its own event loop and would hold up the run for ever. The timer goes
    // on firing inside that loop, so every 50 ms an open message box has its text printed and is
    // closed with Cancel.
    QTimer nadie; // is there to close a message
    QObject::connect(&nadie, &QTimer::timeout, &nadie, [] {
        if (auto* mensaje = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            std::fprintf(stderr, "%s\n", qPrintable(mensaje->text()));
            mensaje->done(QMessageBox::Cancel);
        }
    });
    nadie.start(50);
    for (const Ventana& ventana : ventanas) {
        if (!ventana.fichero.contains(solo))
            continue;
        // The window is deleted at the end of each turn, before the next one is built.
        const std::unique_ptr<QWidget> widget(ventana.crea());
        widget->show();
        const QList<QWidget*> partes = widget->findChildren<QWidget*>();
        // The inspector of a page is a page itself, and is read after the other.
        const bool lenta = std::any_of(partes.cbegin(), partes.cend(),
                                       [](const QWidget* parte) { return parte->inherits("QWebInspector"); });
        // Events are handled during the wait, so the window can lay itself out and paint. A window
        // with a web inspector gets 5 seconds, any other 100 ms.
        EsperaReposo(lenta ? 5000 : 100);
        // The call stands to the left of &&, so it runs even after an earlier failure. One bad
        // picture turns the exit code to 1 but does not stop the rest.
        bien = GuardaImagen(widget.get(), dir, ventana.fichero) && bien;
    }
    return bien ? 0 : 1;
}

/// The list on the left, and what was chosen beside it.
static QWidget* Muestrario(const ListaVentanas& ventanas)
{
    auto* divisor = new QSplitter;
    auto* lista = new QListWidget;
    auto* zona = new QScrollArea;
    zona->setAlignment(Qt::AlignCenter);
    divisor->addWidget(lista);
    divisor->addWidget(zona);
    divisor->setStretchFactor(1, 1);
    for (const Ventana& ventana : ventanas)
        lista->addItem(ventana.titulo);
    // The lambda holds its own copy of the list, so it does not depend on the caller's. With zona
    // as context the connection ends when the scroll area is destroyed.
    QObject::connect(lista, &QListWidget::currentRowChanged, zona, [=](int fila) {
        QWidget* widget = ventanas.at(fila).crea();
        // Dialogs and popups lose their window flags here; otherwise they would open as windows of
        // their own instead of inside the scroll area.
        widget->setWindowFlags(Qt::Widget);
        // setWidget() takes ownership and deletes the widget shown before.
        zona->setWidget(widget);
        // Changing the window flags hides a widget, and a visible scroll area does not show a new
        // one by itself.
        widget->show();
    });
    // Comes after the connection, so that the first window is built at once.
    lista->setCurrentRow(0);
    return divisor;
}

// Prepares Qt, collects the entries of all groups, and then either writes the pictures and ends or
// opens the main window with the list.
int main(int argc, char* argv[])
{
    // Has to run before QApplication is constructed, because Qt reads the platform and the scale
    // from the environment at that point. The scaling attribute below must be set before it too.
    PreparaPantalla(argc, argv);
    QApplication::setAttribute(Qt::AA_EnableHighDpiScaling);
    QApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    QApplication app(argc, argv);
    QApplication::setApplicationName(QStringLiteral("ventanas"));
    // Numbers and dates that use the default locale look the same on every machine. The --language
    // option is applied separately, through zapp.
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));

    QCommandLineParser parser;
    parser.setApplicationDescription(QStringLiteral("Shows the windows of client and development environment"));
    parser.addHelpOption();
    const QCommandLineOption imagenes(QStringLiteral("pictures"),
                                      QStringLiteral("Write a picture of each window and end."),
                                      QStringLiteral("folder"));
    const QCommandLineOption solo(QStringLiteral("only"), QStringLiteral("Pictures whose names contain this text."),
                                  QStringLiteral("name"));
    const QCommandLineOption escala(QStringLiteral("scale"), QStringLiteral("Resolution of the screen, 2 for double."),
                                    QStringLiteral("factor"));
    const QCommandLineOption oscura(QStringLiteral("dark"), QStringLiteral("Use a dark palette."));
    const QCommandLineOption idioma(QStringLiteral("language"), QStringLiteral("Language of the programs' own texts."),
                                    QStringLiteral("locale"));
    parser.addOptions({imagenes, solo, escala, oscura, idioma});
    // Ends the program by itself on --help or on an unknown option, so nothing below runs then.
    parser.process(app);

    ZCApplicationMap zapp(QStringLiteral("ventanas"));
    zapp.m_pTraductor->AddLibreria(ZCTraductorApp::ZCLClientRunGui);
    if (parser.isSet(idioma))
        zapp.SetCurrentLocale(QLocale(parser.value(idioma)), false);
    if (parser.isSet(oscura)) {
        zapp.SetCurrentEstilo(QStringLiteral("Fusion"), false);
        // Set after the style, since a change of style in Qt can bring its own standard palette.
        QApplication::setPalette(PaletaOscura());
    }

    // Lives until main returns, so functions kept in ventanas can still use it when they are
    // called from the event loop.
    const Solucion solucion = CreaSolucion();
    ListaVentanas ventanas;
    // Rows and pictures follow the order of the entries in ventanas, which the order of these
    // calls decides.
    VentanasFormularios(solucion, ventanas);
    VentanasRejillas(solucion, ventanas);
    VentanasMenus(solucion, ventanas);
    VentanasBuscar(solucion, ventanas);
    VentanasInspector(solucion, ventanas);
    VentanasEdicion(solucion, ventanas);
    VentanasDesarrollo(solucion, ventanas);
    VentanasSelectores(solucion, ventanas);
    VentanasGuiones(solucion, ventanas);
    VentanasFormulas(solucion, ventanas);
    VentanasAsistentes(solucion, ventanas);
    VentanasSoluciones(ventanas);
    VentanasMarco(solucion, ventanas);
    VentanasInformesExternos(ventanas);
    VentanasWidgets(ventanas);
    VentanasNavegador(ventanas);
    VentanasIconos(ventanas);

    if (parser.isSet(imagenes)) {
        // Without a desktop nobody sets the usual size.
        QFont fuente = QApplication::font();
        fuente.setPointSize(10);
        QApplication::setFont(fuente);
        // app.exec() is not needed on this path, as EsperaReposo runs an event loop of its own.
        return HazImagenes(ventanas, parser.value(imagenes), parser.value(solo));
    }
    ZCMainWindow ventana(QStringLiteral("ventanas"));
    ventana.setWindowTitle(QStringLiteral("Ventanas de Zintra"));
    ventana.setCentralWidget(Muestrario(ventanas));
    ventana.resize(1240, 800);
    ventana.show();
    return app.exec();
}
