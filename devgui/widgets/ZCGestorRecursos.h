/*
 * Declares the shared source of icons and the ids by which they are requested. An id becomes a
 * file name through Qt's meta-object data, so the spelling of each enumerator is part of the
 * lookup. The getters differ in how they find the path and then share one cache, which is mutable
 * because const getters fill it. `GetGestorRecursos()` hands out the common instance, so that its
 * users also share the cached icons.
 */
#pragma once

#include "core/model/MapInfo.h"

#include <QHash>
#include <QIcon>
#include <QObject>

/// Where the graphical libraries get their pictures: by id, by name, or by kind of object. Each icon is loaded once,
/// and only when it is asked for. The sizes are 0 (16 pixels), 1 (24) and 2 (32).
class ZCGestorRecursos : public QObject
{
    Q_OBJECT
public:
    /// An id is called like its picture.
    // clang-format off
    enum EIdIcono {
        // Values count up from 0 without gaps, so cur_getcolor is 8 because eight ids stand before
        // it. Inserting or removing an id shifts all later ones, which matters wherever the number
        // rather than the name is kept. Renaming one compiles wherever its uses are renamed too,
        // but then asks for a picture of the new name.
        tg_add = 0, tg_add_all, tg_arrow_down, tg_arrow_up, tg_arrow_right, tg_arrow_left, tg_ayuda, a_web_home,
        cur_getcolor, cur_lapiz, cur_vaso, tg_delete, tg_delete_all, tg_edit, tg_carpeta, cp_color, cp_eliminar,
        // `insert` has no prefix like its neighbours, yet follows the same rule and leads to
        // "insert.png". It is an enumerator of this class, so it does not disturb
        // `m_iconos.insert()`, which is looked up in the hash.
        cp_nueva, cp_nuevahija, cp_propiedades, cp_ordenar, cp_ordenarsubcarpetas, insert, mask_getcolor, mask_lapiz,
        mask_vaso, tab_add, tab_close, ta_contraerrama, ta_contraertodo, ta_expandirrama, ta_expandirtodo,
        ta_seleccionartodo, ta_lineal, ta_encarpetado, ta_mosaico, tg_copiar, tg_cortar, tg_fecha, tg_formula,
        tg_fuente, tg_idioma, tg_moverabajo, tg_moverabajotodos, tg_moverarriba, tg_moverarribatodos, tg_pegar,
        tg_pegarcomo, tt_alin_cen, tt_alin_dch, tt_alin_izq, tt_italica, tt_justificado, tt_negrita, tt_numeracion,
        tt_subrayado, tt_vineta, tw_cascada, tw_mosaico, tw_panelanterior, tw_panelsiguiente, tw_cerrar,
        tw_cerrartodas, tg_levantar, tg_hundir, tg_nuevoobjeto, tg_objeto, tg_seleccionartodo, tg_visordibujos,
        tg_visordibujosheredados, tg_mano, tg_salir, tg_guardar, tg_guardartodo, tg_guardarproteger,
        tg_deshacerdesproteccion, tg_imprimir, tg_autohide, tg_ejecutar, tg_llave, tg_buscar, tg_buscar_infiles,
        tg_buscar_ant, tg_buscar_sig, tg_reemplazar, tg_buscarenobjetos, tg_auto_fix, ma_zadmin, ma_zclient,
        ma_zdevelop, mc_app, mc_db, mi_app, mi_datos, te_adjuntarhorizontal, te_adjuntarvertical,
        te_centrarhorizontal, te_centrarvertical, te_alinabajo, te_alinarriba, te_alinderecha, te_alinizquierda,
        te_cursor, te_grid, te_dimctrls, te_igualalto, te_igualancho, te_igualdimensiones, te_repartohorizontal,
        te_repartovertical, te_aplicarlayouts, te_previsualizar, tf_fncestandar, tf_operadores, tf_varlocal,
        tf_varsistema, tf_campos, tf_dlls, tf_funciones, tf_constante, tf_varglobal, tf_verificar, tg_abrir,
        tg_ampliar, tg_deshacer, tg_print_pdf, tg_lupa, tg_propiedades, tg_reducir, tg_rehacer, tg_conexion,
        tg_refrescar, ti_cuadricula, ti_cuentagotas, ti_girarleft, ti_girarright, ti_goma, ti_lapiz, ti_mirrorh,
        ti_mirrorv, ti_pincel, ti_rect, ti_vaso, tl_add, tl_comentar, tl_delete, tl_insert, tl_invertirlista,
        tl_filtrar, tl_ordenar, tl_partir, tl_multipartir, tl_quitarfichalista, tl_camposduplicados,
        tl_modificarcampo, tl_modificarcampocond, tl_multiselgetvista, tl_navegarmaestros, tl_navegarhistoricosuno,
        tl_navegarhistoricostodos, tl_abrircestas, tl_enviaracesta, tl_enviartodosacesta, tr_addcolumna,
        tr_anchocabecera, tr_anchocontenido, tr_asistente, tr_delcolumna, tr_insertcolumna, tr_ledoff, tr_ledon,
        tr_movcolumnaleft, tr_movcolumnaright, tr_selboton, tr_selno, tr_selsi, tr_verticalheader,
        tee_enlacesingular, tee_enlaceplural, tg_queusa, tg_dondeseusa, tce_vaciarcesta, tg_fichaentrada,
        tg_fichasalida, tg_listaentrada, tg_listasalida, tl_generarvista, ti_exportarimagen, tl_exportarxml,
        gt_normal, gt_terminadaok, gt_reiniciada, gt_deshaciendo, gt_abortada, ge_enganches, ge_enganches_herencia,
        ar_maquinas, as_disco, am_mensajes, tg_txt, tv_pantalla, sf_defecto, sf_svg, sf_qml, sf_html, sf_jpg, sf_js,
        sf_png, tj_config, tj_include, ts_importarscript, ts_importardirectorioscripts, ts_exportarscript,
        ts_exportardirectorioscripts, ts_localizarscript, ts_importclass, ts_importapi, tn_anteriorobjeto,
        tn_siguienteobjeto, tn_editarobjeto, tn_editarpadre, mi_continuacioninstancia, mi_detencioninstancia,
        mi_reinicioinstancia, mi_detencionpendiente, ms_inicioserver, ms_reconstruccioninicioserver,
        ms_fininicioserver, ms_paradaserver, fe_crearextension, fe_eliminarextension, tm_mensajeria, tm_nuevomensaje,
        tm_respondermensaje, td_addpunto, td_quitarpunto, td_borrartodospuntos, td_conmutarpunto, td_depurar,
        td_hastaseleccionada, td_limpiardebug, td_limpiarerrores, td_otroproceso, td_pasosubniveles,
        td_saltosubniveles, am_tareas, am_procesosasincronos, tcm_camaraactivar, tcm_camaracapturar,
        tp_orientacionvertical, tp_orientacionhorizontal, tp_vistapaginasimple, tp_vistadoblepagina,
        // An id added after the last one leaves the existing numbers as they are.
        tp_vistamultiplespaginas, mi_app_base, mi_datos_base
    };
    // clang-format on
    Q_ENUM(EIdIcono)

    /// The name is used as it stands; the picture need not exist.
    QString GetPathResource(const QString& nombre, int tamano) const;
    // Depends on `Q_ENUM`, which makes the enumerator names available at run time. The size only
    // picks the suffix of the file name; whether such a picture exists is not checked.
    QString GetPathResource(EIdIcono id, int tamano) const;

    // The type of the first argument chooses between this and the overload for kinds of objects,
    // so an id must keep its enum type on the way here.
    QIcon GetIcono(EIdIcono id, int tamano) const;
    QIcon GetIcono(EIdIcono id) const { return GetIcono(id, m_tamano); }
    /// That of a kind of objects.
    QIcon GetIcono(EMITipoMapObjeto kind, int tamano = 0) const;
    /// By the path of its picture.
    QIcon GetIconoDeRuta(const QString& ruta) const;

private:
    // Size for the `GetIcono()` that takes an id alone. The overload for kinds has its own default
    // of 0 and does not look at this member.
    int m_tamano = 0;
    mutable QHash<QString, QIcon> m_iconos;
};

// The same object on every call; it stays the property of the function.
ZCGestorRecursos* GetGestorRecursos();
