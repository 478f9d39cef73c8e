#pragma once

#include "basegui/app/ZCView.h"
#include "core/model/ZCBankFile.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/Edicion.h"

#include <QPointer>
#include <QTimer>
#include <QWidget>

#include <memory>

class QActionGroup;
class QComboBox;
class QLabel;
class QMenu;
class QSplitter;
class QTabWidget;
class QToolBar;
class QToolButton;
class QUndoStack;
class QsciScintilla;
class ZCAction;
class ZCWebView;

/// The window in which one text of a box is written: a file of its bank, or the script of an event handler. It has no
/// text of its own: what is typed is stored at once, and what others store there is shown. It can only be written in
/// while the box is locked for editing. Pictures are just shown.
class ZCEditScript : public QWidget, public ZCView
{
    Q_OBJECT
public:
    enum ETipoFichero {
        ficheroOtro = 0,
        ficheroQml = 1,
        ficheroJs = 2, ///< also an event handler
        ficheroXml = 3,
        ficheroCss = 4,
        ficheroSvg = 5,
        ficheroPng = 6,
        ficheroJpg = 7,
        ficheroHtml = 8
    };

    ZCEditScript(const ZCMapCaja* caja, ZCBankFile* file, QWidget* parent);
    ZCEditScript(ZCMapObjeto* handler, QWidget* parent);
    ~ZCEditScript() override;

    /// What is edited here; null when it has gone, and for the other kind of window.
    ZCBankFile* GetFichero() const { return m_fichero; }
    ZCMapObjeto* GetEvento() const { return m_evento; }
    const ZCMapCaja* GetCaja() const { return m_caja; }
    /// What was done to the handler since its window opened; null for a file.
    QUndoStack* GetUndoStack() const { return m_pila; }
    /// The open window of a handler; null when there is none.
    static ZCEditScript* GetVentana(const ZCMapObjeto* handler);
    /// Null in a window that shows a picture.
    QsciScintilla* GetEditor() const { return m_editor; }

    /// Beyond what the lock of the box says.
    void setReadOnly(bool ro);
    void SetPanelesStatusBar(QLabel* linea, QLabel* columna);
    void ConectStatusBar();
    void UpdatePanelesStatusBar();
    /// Line and column from 1, as searches tell them; selects `longitud` characters unless it is -1.
    void SetPos(int linea, int columna, int longitud);
    /// The same from a position in bytes.
    void SetPosAt(int posicion, int longitud);
    /// Shows what is stored.
    void reload();
    void InsertTextEditorAtCurrentPos(const QString& texto);
    bool findFirst();

    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

    // With which source editors open, in all windows of the program; kept in memory alone
    static int m_nDefaultZoom;
    static int m_nDefaultEolMode;
    static int m_nDefaultFoldStyle;
    static bool m_bDefaultAutoIndent;
    static double m_dTextSizeMultiplierAyuda;

    /// Where what is typed into an object becomes an undo step. Set by the editors of objects.
    static QUndoStack* (*m_getPila)(const ZCMapObjeto*);

signals:
    /// The developer wants to see a file or folder of a bank.
    void openScript(QString szScriptPath);
    /// Its file or handler is called otherwise.
    void nombreCambiado(const QString& nombre);

public slots:
    // From the cursor, round the end of the text; false when it is nowhere.
    bool onBuscar(const QString& szText, bool bCaseSensitive);
    bool onBuscarNext();
    bool onBuscarPrev();
    void onWebPageContentsChanged();
    void onTextChanged();
    void onSelectionChanged();
    void onCursorPositionChanged(int nLinea, int nColumna);
    void onZoomIn();
    void onZoomOut();
    void onZoomChanged(int);
    void onSetCurrentZoomToDefault();
    void onNumerarLineas(bool bSet);
    void onEspaciosVisibles(bool bVisible);
    void onAutoIndent(bool);
    void onFoldStyle(QAction* pAction);
    void onEolMode(QAction* pAction);
    void onCheckSyntaxJS();
    void onDebugJS(bool bChecked);
    void onImportJS();
    void onOpenImportedJS();
    void onImportClass(QAction*);
    void onImportApi(QAction*);
    void onAsistenteTablas();
    void onIdRefObjeto();
    void onPrint();
    void onExportToPDF();
    void onVerAyuda(bool bShow);
    void onAyudaContext();
    void onFontSizeChangedAyuda(qreal dSize);

protected:
    void focusInEvent(QFocusEvent*) override;
    bool eventFilter(QObject*, QEvent*) override;

private:
    // Construction
    void Init();
    void CreateEditScintilla(const QString& extension);
    void CreateEditWeb();
    QWidget* CreaImagen();
    QWidget* CreaSvg();
    void CreateActions();
    void CreateToolbar(bool conAyuda);
    QToolButton* CreateToolButtonMenuConfig();
    QMenu* CreteMenuFoldStyle();
    QMenu* CreteMenuEolMode();
    void CreateControlesZoom();
    QToolButton* CreateToolButtonImportClass();
    QToolButton* CreateToolButtonImportApi();
    QToolButton* CreaBotonImportar(int icono, const QString& funcion, const QStringList& nombres,
                                   void (ZCEditScript::*slot)(QAction*));

    // The text and where it is stored
    /// False for what cannot be edited.
    bool LeeGuardado(QByteArray& utf8) const;
    bool Guarda(const QByteArray& utf8);
    void Muestra(const QByteArray& utf8);
    bool SePuedeEscribir(bool avisa) const;
    void ActualizaSoloLectura();
    void ActualizaAcciones(bool sePuedeEscribir);
    void PonAviso(const QString& texto);
    void BuscaDocumento();
    void OnItemModificado(ZCBankItem*);
    void OnItemBorrado(ZCBankItem*);
    void EmpiezaTecleo();
    /// What was typed into a handler since then is one undo step.
    void TerminaTecleo();
    void DevuelveTecleado();
    void PideRehacerPagina();
    void RehazPagina();
    void Inserta(const QString& texto);
    void Selecciona(int posicion, int longitud);

    // Assistants
    bool isIncludeLine(int linea) const;
    void ImportaNombre(const QString& funcion, const QAction*);
    bool currentContextNeedTipoMapObjeto() const;
    QStringList extractContextAt(int posicion) const;

    // Syntax check
    /// The mark of an error goes when its line is edited.
    void QuitaMarcaCorregida();

    // Breakpoints
    void updateActionDebugJS();
    void BuscaUsuarios();
    void OnCambiaUsuario(ZCMapObjeto*, bool borrado);

    // Help
    void AseguraAyuda();
    void showAyuda(bool bShow);
    static QString baseLibraryHelpPath();
    static QUrl urlAyudaIndex();
    QStringList extractCurrentContext() const;
    QString getClassFromContext(const QString& palabra) const;
    QString GetNombre() const;

    QPointer<const ZCMapCaja> m_caja;
    bool m_sincronizando = false;
    QPointer<ZCBankFile> m_fichero;
    QString m_senda; ///< finds the file again when the box has been read anew
    QPointer<ZCMapObjeto> m_evento;
    CaminoObjeto m_camino; ///< the same for the handler
    QUndoStack* m_pila = nullptr;
    int m_tipoFichero = ficheroOtro;
    int m_lineaError = -1;
    bool m_ayudaCargada = false;

    QString m_buscado;
    bool m_expresionRegular = false;
    bool m_mayusculas = false;
    bool m_palabras = false;
    bool m_vuelta = false;
    bool m_adelante = false;

    bool m_soloLectura = false; ///< as the program wants it
    bool m_esTexto = true;
    std::unique_ptr<PasoEdicion> m_paso; ///< while somebody types into a handler
    bool m_tecleadoPendiente = false;    ///< an undo of something older has taken it from the handler
    QList<QPointer<ZCMapObjeto>> m_usuarios;
    QTimer m_rehacerPagina;
    bool m_paginaAtrasada = false; ///< behind the source, while it is out of sight
    bool m_escribeEnPagina = false;

    QLabel* m_aviso = nullptr;
    QToolBar* m_toolBar = nullptr;
    QComboBox* m_zoom = nullptr;
    QsciScintilla* m_editor = nullptr;
    ZCWebView* m_web = nullptr;
    bool m_conPlantilla = false; ///< the text is one for a server to fill in
    QTabWidget* m_pestanas = nullptr;
    QSplitter* m_divisor = nullptr;
    ZCWebView* m_ayuda = nullptr; ///< made when it is first wanted
    bool m_conAyuda = false;
    QPointer<QLabel> m_panelLinea;
    QPointer<QLabel> m_panelColumna;
    QMetaObject::Connection m_conPaneles;

    ZCAction* m_cortar = nullptr;
    ZCAction* m_copiar = nullptr;
    ZCAction* m_pegar = nullptr;
    ZCAction* m_deshacer = nullptr;
    ZCAction* m_rehacer = nullptr;
    ZCAction* m_ampliar = nullptr;
    ZCAction* m_reducir = nullptr;
    ZCAction* m_zoomPorDefecto = nullptr;
    ZCAction* m_numerar = nullptr;
    ZCAction* m_espacios = nullptr;
    ZCAction* m_autoIndentar = nullptr;
    ZCAction* m_verificar = nullptr;
    ZCAction* m_debug = nullptr;
    ZCAction* m_importar = nullptr;
    ZCAction* m_abrirImportado = nullptr;
    ZCAction* m_tablas = nullptr;
    ZCAction* m_referencia = nullptr;
    ZCAction* m_imprimir = nullptr;
    ZCAction* m_exportar = nullptr;
    ZCAction* m_verAyuda = nullptr;
    QList<QToolButton*> m_botonesImportar;
    QList<QAction*> m_accionesAyuda; ///< of the toolbar, shown with the help
};
