#pragma once

#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/reports/SeccionImpresa.h"
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCInformePageInfo.h"
#include "core/model/ZCFormula.h"
#include "core/records/ZCTabladir.h"
#include "core/values/Fallo.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QCoreApplication>

#include <functional>
#include <limits>
#include <memory>
#include <vector>

class Lectura;
class ProgresoInforme;
class QPainter;
class QWidget;
class ZCPrintOutput;
class ZCProcesadorListaClient;
struct DestinoInforme;

/// Prints a report over the records of a list processor whose main object it is. The list is sorted by the groupings,
/// then three passes follow: records become laid-out sections, sections pages, and pages are painted. So the number of
/// pages is known when the first one is painted, and a job begins only when there is something to print.
///
/// Set the output up with one of the Init functions, then Run. What goes wrong has been said when an answer is false;
/// false without a word means that the user has cancelled.
class ZCImpresorInformes
{
    Q_DECLARE_TR_FUNCTIONS(ZCImpresorInformes)
public:
    /// Takes the processor, unless somebody keeps it (m_bObjetoMemoria) or `suyo` is false.
    explicit ZCImpresorInformes(ZCProcesadorListaClient*, bool suyo = true);
    ZCImpresorInformes(const ZCImpresorInformes&) = delete;
    ZCImpresorInformes& operator=(const ZCImpresorInformes&) = delete;
    virtual ~ZCImpresorInformes();

    // The output. Each replaces the one before. Who wants that back takes it out first, and sets it again.
    bool InitPrinterDefault();
    bool InitPrinterModeScreen();
    bool InitPrinterModeHigh();
    bool InitPrinterModeFile(const QString& fichero);
    bool InitPrinterFromSysPrinter(const QString& nombre, bool altaResolucion);
    bool InitPrinterFromDialog(QWidget* padre);
    /// Where the report says; `impresoraLogica` goes before that.
    bool InitPrinterFromInforme(QWidget* padre, const ZCMapObjeto* impresoraLogica);
    /// False when the report's logical printer is not connected.
    bool InitPrinterLogicaDesdePreview(QWidget* padre);
    /// All pages, as the report wants them.
    void InitPrinterAvanzado();

    /// Pages count from 1; 0 leaves that end open.
    void SetRangoPaginas(int primera, int ultima);
    /// The path that the report gives itself, for its first record; empty when it has none. Its folder is there then.
    /// Throws the error of its formula.
    QString GetPathFichero();

    /// Gets what goes wrong, in place of the user.
    void SetError(QString* error) { m_error = error; }
    /// Nobody has asked for the next run: what cannot be read is no news.
    void SetSinPedir(bool sinPedir) { m_sinPedir = sinPedir; }
    /// An empty list prints nothing and is no failure; a file gets an empty page.
    bool Run();
    /// Lays the pages out in these rectangles, later ones as usual, and paints the last of them alone.
    bool RunPageVariable(const QList<QRect>&);
    void ImprimirPagina(int n);

    std::unique_ptr<ZCPrintOutput> SetOutput(std::unique_ptr<ZCPrintOutput>);
    /// From now on this counts, whatever the report says.
    void SetPagina(const PaginaPedida& pagina) { m_pagina = pagina; }

    int GetNumeroPaginas() const { return int(m_paginas.size()); }
    ZCPrintOutput* GetOutput() const { return m_salida.get(); }
    ZCProcesadorListaClient* GetProcesador() const { return m_procesador; }

private:
    struct Calculo
    {
        const ZCFormula* formula;
        ZCDato* variable;
        bool acumula;
        int reinicia; ///< level, -1 for none
    };
    struct Nivel
    {
        std::vector<ZCFormula> codigo; ///< what tells its groups apart; none: there is one group
        std::vector<const SeccionImpresa*> cabeceras;
        std::vector<const SeccionImpresa*> pies;
        std::vector<unsigned int> ultimas; ///< where each group ends, but for the last one
    };

    // Design, once for each run
    void PreparaDiseno();
    std::vector<const SeccionImpresa*> SeccionesDe(EMITipoSeccionInforme, int nivel);

    // Records
    std::vector<ZCFormula> CodigoDelGrupo(const ZCMapObjeto* grupo) const;
    std::vector<ZCDato> ValoresDelGrupo(const Nivel&);
    bool OrdenarSegunAgrupamientos();
    bool LeePosicion(unsigned int posicion);
    /// The server has gone, or refuses: masters that were not in the caches are missing, and formulas say nothing of
    /// it.
    bool FaltanDatos() const;
    /// Puts the processor where a section of a page stands: record, calculations, page number.
    bool SituaEn(unsigned int posicion, int pagina);
    /// The same for a section that stands on a page.
    bool SituaEn(const ZCInformeSectionInfo&, const ZCInformePageInfo&);
    /// Where the group or the report ends that has this header.
    unsigned int GetUltima(const ZCInformeSectionInfo& cabecera) const;
    /// What is summed up, as it is after a record; -1: before the first one.
    void PonSumas(qint64 posicion);

    // Sections
    bool CalculaSecciones();
    void CalculaAndSaveSeccion(unsigned int posicion, const std::vector<const SeccionImpresa*>&, int nivel);
    /// What would fill `sitio`, as a long text on top of each page, grows into half of it only.
    std::unique_ptr<ZCInformeSectionInfo> CalculaSeccion(unsigned int posicion, const SeccionImpresa&, int nivel,
                                                         int sitio = std::numeric_limits<int>::max());
    void DoCalculosReinit(int nivel);
    void DoCalculosLinea(unsigned int posicion);
    /// A report with a formula that fails is not printed: a total of 0 would be a wrong one.
    ZCDato Calcula(const ZCFormula&);

    // Pages
    /// Again, while the number of pages has a say in what stands on them.
    bool CalcularPaginas();
    bool RepartePaginas();
    bool DependeDePaginas(const ZCMapObjeto* seccion) const;
    /// Of the page headers and footers that have room on every page, those stay that are to be seen.
    bool DecideReservadas();
    ZCInformePageInfo* CrearPagina(unsigned int posicion);
    bool ImprimirPaginas();
    bool Pinta(const ZCInformePageInfo&);
    bool Imprime(const std::function<bool()>& pinta);
    bool PreparaYPinta(const std::function<bool()>& pinta);
    void DeleteAllPages();

    // Output
    PaginaPedida GetPaginaPedida() const;
    void PonConectada(const QPrinterInfo&, const ZCGestorImpresorasLogicas::Conexion&);
    bool InitLogica(QWidget* padre, const ZCIdentificadorRef& impresora);
    /// It is asked for no more, once something has come out of it.
    void ConectaElegida();
    bool Dice(const Fallo& motivo) const;
    QString GetTitulo() const;

    ZCProcesadorListaClient* const m_procesador;
    const ZCMapObjeto* const m_informe;
    std::unique_ptr<ZCPrintOutput> m_salida;
    QPainter* m_pintor = nullptr; ///< while a run paints
    const bool m_suyo;
    QString* m_error = nullptr;
    bool m_sinPedir = false;
    ZCTabladir m_comoVino;
    ZCTabladir m_ordenada;
    PaginaPedida m_pagina;            ///< what somebody has changed in a preview
    ZCIdentificadorRef m_porConectar; ///< the logical printer for which somebody has chosen one of this computer
    bool m_enMarcha = false;
    bool m_cancelado = false;
    const Lectura* m_lectura = nullptr; ///< that of a run
    ProgresoInforme* m_progreso = nullptr;

    std::vector<std::unique_ptr<SeccionImpresa>> m_diseno;
    std::vector<Nivel> m_niveles;
    std::vector<Calculo> m_calculos;
    std::vector<ZCDato> m_guardados; ///< the variables of m_calculos after each record, side by side
    DibujoDeInforme m_fondo;
    qint64 m_leida = -1;     ///< position of the processor's record
    qint64 m_calculada = -1; ///< position whose calculations the variables hold
    std::vector<ZCInformeSectionInfo> m_secciones;
    std::vector<ZCInformePageInfo> m_paginas;
    bool m_reserva = false; ///< room for all page headers and footers whose condition knows the number of pages

    QList<QRect> m_rectangulos; ///< of variable pages
    int m_primera = 0;
    int m_ultima = 0;
};

/// Prints a copy of a list; see clientgui/runner/LanzarObjeto.h.
bool ImprimeInformeEn(ZCProcesadorListaClient*, const ZCMapObjeto* informe, const DestinoInforme&, QWidget* padre);
