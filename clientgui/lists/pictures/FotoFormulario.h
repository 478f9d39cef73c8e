#pragma once

#include "core/records/ZCTabladir.h"

#include <QCache>
#include <QPixmap>
#include <QPointer>
#include <QTimer>

class ContenidoDeFichas;
class ZCMapObjeto;
class ZCPVControlFormulario;
class ZCProcesadorListaClient;

/// The records of a list as pictures of a form. One form, which nobody sees, goes from record to record between the
/// paintings, once the caches hold what it shows. A form whose look depends on handlers of its start is made anew for
/// each record.
class FotoFormulario : public QObject
{
    Q_OBJECT
public:
    explicit FotoFormulario(QObject* padre);
    ~FotoFormulario() override;

    void Init(ZCProcesadorListaClient*, const ZCMapObjeto* formulario);
    /// Of the pictures from now on; at first that of the form.
    void SetTamano(const QSize&);
    /// How many are kept.
    void SetCapacidad(int fotos) { m_fotos.setMaxCost(fotos); }
    /// Of the record at a position. Null while it is on its way, and without a record.
    QPixmap Get(int posicion);
    /// List or records are others. Until a new picture has come, the old one stands.
    void Recarga();

signals:
    void hecha(int nPosition);

private:
    struct Foto
    {
        QPixmap imagen;
        bool vieja = false;
    };
    void Envejece(zdir);
    void Hace();
    /// Takes the last picture anew while the lists in it are being read. False when it stays as it is.
    bool Repite();
    bool Lleva(zdir);
    bool NaceCon(zdir);

    ZCProcesadorListaClient* m_procesador = nullptr;
    const ZCMapObjeto* m_objeto = nullptr;
    ContenidoDeFichas* m_contenido;
    QPointer<ZCPVControlFormulario> m_formulario;
    bool m_unaPorFicha = false;
    bool m_haciendo = false;
    zdir m_aMedias = 0; ///< whose picture shows lists that are being read
    int m_veces = 0;
    QSize m_tamano;
    QCache<zdir, Foto> m_fotos;
    QVector<zdir> m_pedidas; ///< what was asked for last comes first
    QTimer m_hace;
};
